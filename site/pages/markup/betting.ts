import { drawing } from '../../base/icons.ts';

// Elements of all tables at which players bet on the same round, such as roulette. The styles of
// each game position them.

/** Shows the state of the round, its players and the winners. */
export const ROUND = `
<div id="winners" class="plate" hidden></div>
<button id="players" type="button" aria-label="JUCĂTORI" hidden></button>
<div id="phaseBar"><i id="phaseFill"></i><b id="phaseTxt" aria-live="polite"></b><b id="phaseTime"></b></div>`;

const button = (id: string, kind: string, text: string): string =>
  `<button id="${id}" class="button finger ${kind}" type="button">${text}</button>`;

/**
 * Returns the chips, the betting buttons and the start button; `more` adds attributes to the
 * latter.
 */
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

/**
 * Returns a payout as "35 la 1" (35 to 1). A whole number and "la 1" are separate texts, because
 * the dictionary has "1 la 1" as the name of tables for two players. A fraction is translated with
 * the words, because English writes it with a point.
 */
export const toOne = (pay: number | string): string =>
  Number.isInteger(Number(pay)) ? `${pay}<span> la 1</span>` : `${pay} la 1`;

/** Returns the payouts for the rules window. */
export const payList = (pays: [bet: string, pay: number | string][]): string => {
  const rows = pays.map(([bet, pay]) => `<li><span>${bet}</span><b>${toOne(pay)}</b></li>`);
  return `<ul class="pays">${rows.join('')}</ul>`;
};
