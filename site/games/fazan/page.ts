/*
 * Supplies the markup, intro and rules of the Fazan page. The markup is one string, put together
 * when the module loads from the title, the hourglass, the form and two dialogs. The scripts of
 * the game look the elements up by id, so an id changed here must also be changed there.
 */
import { matchPage } from '../../pages/markup/match.ts';

/**
 * Builds a dialog that starts hidden. All ids derive from the one given: `hist` yields
 * `histTitle`, `histP`, `histT` and `histClose`. The scripts fill the paragraph and the table and
 * listen to the button by these same names. Inside this module the name hides the browser's global
 * `window`.
 */
const window = (id: string, title: string): string => `
<div id="${id}" class="overlay" hidden role="dialog" aria-modal="true" aria-labelledby="${id}Title">
  <section class="panel">
    <header class="head"><h2 id="${id}Title" class="title">${title}</h2></header>
    <div class="body scroll"><p id="${id}P"></p><table id="${id}T"></table></div>
    <footer><button id="${id}Close" class="button" type="button">ÎNAPOI LA JOC</button></footer>
  </section>
</div>`;

/**
 * SVG of the sand in the painted hourglass: the upper part, the falling stream and the lower part.
 */
const sand = `
<div id="fSand" aria-hidden="true"><svg viewBox="-74 -130 148 260">
  <linearGradient id="sand"><stop stop-color="#b87a28"/><stop offset=".4" stop-color="#ffd98a"/><stop offset="1" stop-color="#a86a20"/></linearGradient>
  <clipPath id="upper"><path d="M-64 -126C-71 -46 -9 -30 -6 2H6C9 -30 71 -46 64 -126Z"/></clipPath>
  <clipPath id="lower"><path d="M-6 0C-9 30 -71 46 -64 126H64C71 46 9 30 6 0Z"/></clipPath>
  <g clip-path="url(#lower)"><path class="stream" d="M-2 0H2V126H-2Z" fill="#f2c877"/><path class="below" d="M-80 190V92Q0 30 80 92V190Z" fill="url(#sand)"/></g>
  <g clip-path="url(#upper)"><path class="above" d="M-80 -84Q0 -70 80 -84V20H-80Z" fill="url(#sand)"/></g>
  <path d="M-48 -112Q-50 -66 -30 -48" fill="none" stroke="#ffffffb0" stroke-width="7" stroke-linecap="round"/>
</svg></div>`;

/**
 * The field and the button start disabled, and the form's script enables them when the player may
 * write. The clock's script sets the class `runs` and the property `--left` on the element
 * `fSand`, which holds the sand. The visible title is split into one element per letter and hidden
 * from screen readers.
 */
const markup = `
<h1 id="fTitle" aria-hidden="true" data-noi18n>${[...'FAZAN'].map(letter => `<i>${letter}</i>`).join('')}</h1>
<p hidden><span id="tName">FAZAN</span><span id="tLimits"></span></p>
<section id="fNames">
  <h2><span>Jucători</span> <span id="fCount"></span></h2>
  <div id="fPls"></div>
</section>
<p id="fCat" aria-live="polite"><span id="fCatIcon" data-noi18n></span><b id="fCatName">Fazan</b></p>
<div id="fLetter" data-noi18n aria-live="polite">?</div>
${sand}
<div id="fClock"><b id="fTime" class="number">00:30</b><span id="fRound"></span></div>
<form id="fForm">
  <input id="fInput" maxlength="40" aria-label="Răspunsul tău" autocomplete="off" autocapitalize="none" autocorrect="off" spellcheck="false" enterkeyhint="send" disabled>
  <button id="fSend" type="submit" disabled>Trimite</button>
</form>
<nav>
  <button id="fRules" type="button"><i>?</i>Reguli</button>
  <button id="fHist" type="button">Runde</button>
  <button id="fScore" type="button">Scor</button>
</nav>
${window('hist', 'RUNDE')}${window('score', 'SCOR')}`;

/**
 * The intro and the rules state the number of players, the 30 seconds and the five letters as
 * fixed text. A change to these values in the game's logic doesn't reach them.
 */
export const page = matchPage('fazan', {
  heading: 'FAZAN',
  title: 'Fazan',
  logic: ['FazanWords'],
  namesTable: true,
  markup,
  intro:
    '2–6 jucători, o categorie, o literă și 30 de secunde. Cine nu găsește cuvântul ia o literă din FAZAN; ultimul rămas ia potul.',
  rules: [
    'În fiecare rundă primiți o categorie și o literă. Scrie un cuvânt din categorie care începe cu litera și apasă <b>Trimite</b> până expiră timpul.',
    'Toți scriu în același timp, iar răspunsurile se văd la sfârșitul rundei. Dacă un cuvânt nu e bun (altă literă, altă categorie sau deja folosit), mai încerci. Diacriticele și majusculele nu contează.',
    'Cine nu găsește un cuvânt primește următoarea literă din <b>F-A-Z-A-N</b>. Cu toate cinci, iese din joc.',
    'Câștigă ultimul rămas. Dacă se termină rundele, câștigă cine are cele mai puține litere; la egalitate, potul se împarte.',
    '<small>Miza se ia la începutul partidei, iar câștigătorul ia potul. Mesele se umplu repede. Creditele sunt virtuale.</small>',
  ],
});
