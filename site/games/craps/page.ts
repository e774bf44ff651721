/*
 * Builds the static page of the craps table: felt, point, history, totals, chip rack, buttons and
 * rules. Many elements start empty or with a resting value, and main.ts finds them by id and fills
 * them. Renaming an id therefore means changing main.ts and the styles that use it.
 */
import { drawing } from '../../base/icons.ts';
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

const b = (text: string): string => `<b>${text}</b>`;

/**
 * The odds are plain text here and aren't read from Craps, so a change to the payouts must be
 * repeated by hand. The empty paragraphs `oddsX` and `limTxt` are filled by resume, because their
 * limits come with the server's settings.
 */
const RULES = `
<p>Arunci două zaruri. ${b('Prima aruncare')} (come out): 7 sau 11 câștigă pe ${b('PASS LINE')}, iar 2, 3 sau 12 pierd. Orice alt număr devine ${b('punctul')}: dacă iese din nou înaintea lui 7, PASS LINE câștigă; dacă vine întâi 7, pierde.</p>
<p>${b("DON'T PASS")} joacă invers; 12 la prima aruncare e egalitate. ${b('COME')} și ${b("DON'T COME")} sunt la fel, dar se pun după ce s-a stabilit punctul și își iau numărul lor la aruncarea următoare.</p>
<p>${b('ODDS')} se pun în spatele liniei după punct și se plătesc corect: 2 la 1 pe 4 și 10, 3 la 2 pe 5 și 9, 6 la 5 pe 6 și 8.</p>
<p id="oddsX"></p>
<p>${b('Numerele')} plătesc 9 la 5 (4, 10), 7 la 5 (5, 9) sau 7 la 6 (6, 8) când ies înaintea lui 7. ${b('HARD')} câștigă când numărul iese ca dublă. Amândouă se odihnesc la prima aruncare.</p>
<p>${b('FIELD')} și pariurile speciale se decid la aruncarea următoare. Pariurile rămân pe masă până se decid; pe cele care se pot lua înapoi le ridici cu ȘTERGE sau cu clic dreapta.</p>
<p id="limTxt"></p>
<p>Credite virtuale, fără bani reali.</p>`;

/**
 * Buttons start disabled, so nothing can be pressed before the game is loaded; refresh then
 * enables those that apply.
 */
const button = (id: string, look: string, text: string): string =>
  `<button id="${id}" class="button ${look}" type="button" disabled>${text}</button>`;

/**
 * `layout` stays empty here because main.ts inserts the printed fields into it. The two status
 * elements are live regions, so screen readers announce their new text.
 */
const markup = `
<div id="pit"><div id="felt"><div id="layout"></div></div></div>
<p id="msg" role="status"></p>
<section id="pointBox" class="pane"><small class="label">PUNCTUL</small><b id="pointVal">OFF</b><small id="pointSub"></small></section>
<section class="pane history"><h2 class="label">ARUNCĂRI</h2><div id="hist"></div></section>
<div id="totals">
  <div class="plate"><span class="label">PE MASĂ</span><b id="myTotal" class="number">0</b></div>
  <div id="winBox" class="plate"><span class="label">CÂȘTIG</span><b id="myWin" class="number">0</b></div>
</div>
<button id="btnRoll" class="dome" type="button" disabled>ARUNCĂ</button>
<section id="console">
  <div id="rack" role="radiogroup" aria-label="Jetoane"></div>
  <div class="deeds">
    ${button('bUndo', 'danger', `${drawing('undo')}ANULEAZĂ`)}${button('bClear', 'alt', `${drawing('trash')}ȘTERGE`)}${button('bRepeat', 'info', `${drawing('repeat')}REPETĂ`)}
  </div>
</section>
<div id="flyWin" role="status" hidden><b></b><small></small></div>
${rulesPanel('CRAPS · REGULI', RULES)}`;

export const page = housePage({
  heading: 'CRAPS',
  markup,
  texts: ['site/screens/dice', 'site/screens/casino'],
});
