import { drawing } from '../../base/icons.ts';

// What every table has at which all bet on the same round. Each game's styles place it.

/** The state of the round, and who is in it. */
export const ROUND = `
<div id="winners" class="plate" hidden></div>
<button id="players" type="button" aria-label="JUCĂTORI" hidden></button>
<div id="phaseBar"><i id="phaseFill"></i><b id="phaseTxt" aria-live="polite"></b><b id="phaseTime"></b></div>`;

const button = (id: string, kind: string, text: string): string =>
  `<button id="${id}" class="button finger ${kind}" type="button">${text}</button>`;

/** Chips, bets and the button that starts the round; `more` are its further attributes. */
export const betConsole = (start: string, more = ''): string => `
<section id="console">
  <div class="deeds">
    ${button('bUndo', 'danger', `${drawing('undo')}ANULEAZĂ`)}
    ${button('bClear', 'alt', `${drawing('trash')}ȘTERGE`)}
    ${button('bDouble', 'violet', 'DUBLEAZĂ <i>×2</i>')}
    ${button('bRepeat', 'info', `${drawing('repeat')}REPETĂ`)}
  </div>
  <div id="rack" role="radiogroup" aria-label="Jetoane"></div>
  <div class="sums">
    <div class="plate"><span id="myTotalOf" class="label">PARIUL TĂU</span><b id="myTotal" class="number">0</b></div>
    <div class="plate"><span class="label">CÂȘTIG</span><b id="myWin" class="number">0</b></div>
  </div>
  <button id="btnSpin" class="dome" type="button" ${more} hidden disabled>${start}</button>
</section>`;

/** What the rules window says of the pays: 35 reads "35 la 1". */
export const payList = (pays: [bet: string, pay: number | string][]): string => {
  // In parts: "1 la 1" alone is the name of tables for two.
  const rows = pays.map(
    ([bet, pay]) => `<li><span>${bet}</span><b>${pay}<span> la 1</span></b></li>`,
  );
  return `<ul class="pays">${rows.join('')}</ul>`;
};
