/*
 * Fills the shared match template with the mill game's board markup and its Romanian texts. The
 * elements start empty, with placeholder texts or disabled; screen.ts and its helpers look them up
 * by id and fill them when the script runs, so an id renamed here has to be renamed there too.
 */
import { drawing } from '../../base/icons.ts';
import { matchPage } from '../../pages/markup/match.ts';

/**
 * Lines and pieces are hidden from screen readers, which get the position from the labels of the
 * buttons in `points` instead. lines.ts draws in the units of this view box.
 */
const markup = `
<section id="board" aria-label="Tabla de moară">
  <svg id="mills" viewBox="0 0 835 806" aria-hidden="true"></svg>
  <div id="pieces" aria-hidden="true"></div>
  <div id="points"></div>
</section>
<div id="mTimer" class="pane number"><span id="timeTxt">--:--</span></div>
<section id="mStatus" class="pane">
  <i id="stPc"></i>
  <div><b id="bMsg">Moară</b><p class="oneLine"><span id="tName">MOARĂ</span><span id="tLimits"></span></p></div>
</section>
<button id="btnHint" class="button large violet" type="button" disabled>${drawing('lightbulb')}Sugestie</button>`;

/**
 * The numbers in the rules, such as 9 pieces, 3 for flying and 40 moves for a draw, are plain
 * text. They don't follow the engine's constants, so a changed rule needs a changed text.
 */
export const page = matchPage('moara', {
  heading: 'MOARĂ',
  title: 'Moară',
  sign: 'Moară, <em>joc clasic de strategie</em>',
  namesTable: true,
  markup,
  intro: 'Jocul clasic de strategie, 1 la 1. Miză egală, câștigătorul ia potul.',
  rulesTitle: 'CUM SE JOACĂ MOARA',
  rules: [
    'Fiecare are 9 piese. Culorile se trag la sorți, iar albele încep. Scopul: îi lași adversarului doar 2 piese sau îl blochezi.',
    '<b>1. Așezarea:</b> puneți pe rând câte o piesă pe orice punct liber, până le așezați pe toate 9.',
    '<b>2. Mutarea:</b> apoi mutați câte o piesă, pe linie, pe un punct vecin liber.',
    '<b>Zborul:</b> cine a rămas cu 3 piese poate muta pe orice punct liber.',
    '<b>Moara:</b> trei piese de-ale tale pe aceeași linie scot o piesă a adversarului, dar nu dintr-o moară, decât dacă toate piesele lui sunt în mori. O moară poate fi deschisă și închisă din nou.',
    '<b>Remiza:</b> 40 de mutări la rând fără nicio piesă scoasă sau aceeași poziție de 3 ori. Fiecare își ia miza înapoi.',
    '<b>Cum muți:</b> la așezare atinge punctul liber; apoi atinge piesa și punctul luminat. <b>Sugestie</b> îți arată o mutare bună.',
    '<small>Miza se ia din cont la începutul partidei, iar câștigătorul ia potul. Cine nu mută la timp e jucat automat. Credite virtuale, fără bani reali.</small>',
  ],
});
