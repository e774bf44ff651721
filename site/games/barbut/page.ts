/*
 * Builds the static page of a dice game against the house by passing a heading, one block of HTML
 * and two text sources to housePage. The strings nest: the rules text goes into a rules panel, and
 * that panel closes the table markup. Everything is assembled once, when the module loads, so no
 * player data appears in it.
 */
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

/**
 * The two paragraphs with only an id carry no text here, while the rest of the rules is fixed.
 */
const RULES = `
<p>Barbutul se joacă cu 2 zaruri, pe rând, între tine și casă. Alegi miza din jetoanele de jos și apeși ARUNCĂ. Tu arunci primul.</p>
<p>Cine aruncă o combinație bună câștigă runda; cine aruncă una rea o pierde. La orice altă combinație zarurile trec la celălalt. Combinațiile stau mereu la vedere, în stânga mesei.</p>
<p>Dacă tu câștigi runda, primești miza înapoi plus miza câștigată. Dacă pierzi, pierzi miza.</p>
<p id="rulesShare"></p>
<p id="rulesLimits"></p>
<p>Credite virtuale, fără bani reali.</p>`;

/**
 * Inserts its arguments into the HTML as they are, so they must already be valid markup. The id
 * becomes the element's id and has to be unique on the page.
 */
const side = (id: string, name: string, status: string): string => `
<section id="${id}" class="side">
  <i class="avatar" data-noi18n>C</i><b>${name}</b><small>${status}</small>
</section>`;

/**
 * The buttons start disabled and both status boxes start hidden, so the bare markup offers no
 * action. The player's name is passed as an empty string, unlike the fixed name of the house.
 */
const markup = `
<div id="scene3d"><div id="wood"><div id="mat"></div></div></div>
${side('house', 'CASA', 'așteaptă')}${side('player', '', 'pune miza')}
<div id="tag" role="status" hidden><b></b><small></small></div>
<div id="flyWin" role="status" hidden><b></b><small></small></div>
<section id="pairs" class="pane">
  <h2 class="label">CINE ARUNCĂ…</h2>
  <h3 class="good">CÂȘTIGĂ CU</h3><div id="good"></div>
  <h3 class="bad">PIERDE CU</h3><div id="bad"></div>
  <p>Altfel, zarurile trec la celălalt. Începi tu.</p>
  <p id="share"></p>
</section>
<section class="pane history"><h2 class="label">ULTIMELE RUNDE</h2><div id="hist"></div><p id="score"></p></section>
<section id="console">
  <div class="deeds">
    <button id="bClear" class="button alt" type="button" disabled>ȘTERGE</button>
    <button id="bRepeat" class="button info" type="button" disabled>REPETĂ</button>
  </div>
  <div id="rack" role="group" aria-label="Jetoane"></div>
  <div class="sums"><div class="plate"><span class="label">MIZA</span><b id="stake" class="number">0</b></div></div>
  <button id="btnRoll" class="dome" type="button" disabled>ARUNCĂ</button>
</section>
${rulesPanel('BARBUT · REGULI', RULES)}`;

export const page = housePage({
  heading: 'BARBUT',
  markup,
  texts: ['site/screens/dice', 'site/screens/casino'],
});
