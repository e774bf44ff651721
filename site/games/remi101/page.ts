/*
 * Builds the static page of the Remi 101 table: the markup of its panels, piles, buttons and
 * result dialog, and the text of the rules. `markup` is put together once, when the module loads,
 * with `zone` producing the buttons drawn into the picture. The elements carry no behaviour of
 * their own; other modules look them up by id, position them, fill them and attach listeners. An
 * id is therefore shared between this markup and that code, and both must change together.
 */
import { drawing } from '../../base/icons.ts';
import { matchPage } from '../../pages/markup/match.ts';

/**
 * Returns a button whose background is part of the table's picture. Its text is not, so that it can
 * be translated.
 */
const zone = (id: string, label: string, text: string, below = ''): string =>
  `<button id="${id}" class="zone" type="button" title="${label}" aria-label="${label}"><b>${text}</b>${below && `<small>${below}</small>`}</button>`;

/**
 * The panels start with neutral contents, such as a dash for the hand and 0 for the points,
 * because the page is visible before a state arrives. The piles, the pair button and the sort
 * button start disabled, and `bUntake` starts hidden, until the state allows them. `rMsg` has the
 * status role, so screen readers announce a new hint without moving the focus. `zone` inserts its
 * text as markup, which is what lets the sound button hold a drawing instead of a word.
 */
const markup = `
<section id="r1Sub" class="panel1"><h1 class="title">REMI 101</h1><p>Masă clasică – 4 jucători</p></section>
<section id="r1Runda" class="panel1"><h2 class="label">MÂNA</h2><b class="amount">– / 3</b></section>
<section id="r1MePts" class="panel1"><h2 class="label">PUNCTE</h2><b class="amount">0</b></section>
<section id="r1Turn" class="panel1"><b></b><time></time><i><i></i></i></section>
<div id="plates"></div>
<span id="r1Own" class="tag opened" hidden></span>
<div id="r1Discs"></div>
<section id="r1Melds" aria-label="Formațiile de pe masă"></section>
<section id="r1Atu"><span>ATU</span><i></i><span>JOKER</span><i></i></section>
<button id="r1Draw" type="button" disabled><span class="stacks"></span><span>Teanc</span><span>de tragere</span><b></b></button>
<button id="r1Take" type="button" disabled><b>IA PIATRA</b><span id="r1Top" role="img"></span><span>Teanc</span><span>de aruncare</span></button>
<p id="rMsg" role="status"></p>
<section id="r1Stage" class="pane" hidden>
  <div><h3 class="label">DE ARĂTAT</h3><p id="sbPts"></p></div>
  <div id="sbRows"></div>
  <button id="sbClear" class="button alt small" type="button">ANULEAZĂ</button>
</section>
<div id="rack" role="group" aria-label="Piesele tale"></div>
<div id="r1Side">
  <button id="bUntake" class="button alt small" type="button" hidden>Pune înapoi</button>
  <button id="bPair" class="button violet small" type="button" disabled>Pereche</button>
  <button id="bSort" class="button violet small" type="button" title="Sortează pe culori sau pe numere" disabled>Sortează</button>
</div>
${zone('bDraw', 'Trage', 'TRAGE', 'o piatră din teanc')}
${zone('bShow', 'Arată', 'ARATĂ', 'o formație')}
${zone('bDisc', 'Pas: aruncă piatra aleasă și dai tura', 'PAS', 'arunci piatra aleasă')}
${zone('bExit', 'Ieșire', 'IEȘIRE')}
${zone('bStats', 'Statistici', 'STATISTICI')}
${zone('bSet', 'Setări și reguli', 'SETĂRI')}
${zone('bSnd', 'Sunet', drawing('volume-2'))}
<i data-langslot hidden></i>
<div id="r1Round" class="overlay" role="dialog" aria-labelledby="rrTitle" hidden>
  <section class="panel">
    <h2 id="rrTitle" class="title"></h2>
    <p id="rrSub"></p>
    <table id="rrTable"></table>
    <button id="rrNext" class="button" type="button"></button>
  </section>
</div>`;

/**
 * The numbers in these rules are plain text. The hint line in `controls.ts` takes the opening
 * limits from the engine, but 101 points and 5 pairs are written out here, so a changed limit must
 * also be edited by hand in the introduction and the rules.
 */
export const page = matchPage('remi101', {
  heading: 'REMI 101',
  bare: true,
  texts: ['site/screens/match/rummy'],
  markup,
  intro:
    'Remi cu pietre, după regulile „101”: deschizi cu 101 de puncte sau cu 5 perechi, jucat pe mai multe mâini. 2, 3 sau 4 jucători, miză egală, câștigă cine are cele mai puține puncte.',
  rules: [
    '<b>Pietrele:</b> 106, cu numere de la 1 la 13 în patru culori, fiecare de două ori, și doi jokeri desenați. La împărțire se întoarce o piatră, ATU; piatra cu un număr mai mare, de aceeași culoare, este JOKERUL mâinii și ține locul oricărei pietre. Jokerii desenați țin locul pietrei care a devenit joker. Primești 21 de pietre, iar cine începe 22.',
    '<b>Tura:</b> tragi o piatră din teanc sau iei piatra aruncată de jucătorul dinaintea ta, pe care trebuie s-o folosești imediat; arăți formații, dacă vrei; arunci o piatră.',
    '<b>Deschiderea:</b> cu formații de cel puțin 101 puncte (același număr în culori diferite sau numere la rând de aceeași culoare) ori cu cel puțin 5 perechi. După ce ai deschis, poți lipi pietre la formațiile de pe masă.',
    '<b>Punctele:</b> cine închide primește −101, ceilalți punctele rămase în mână, iar cine n-a deschis 202. Închiderea cu perechi sau cu jokerul se dublează. Dacă arunci jokerul sau o piatră care se putea lipi, primești 101 puncte de penalizare.',
    '<b>Butoanele:</b> alege pietre de pe suport și apasă <b>ARATĂ</b> pentru o formație sau <b>Pereche</b> pentru două. Ca să lipești, atinge formația de pe masă. La final alege o piatră și apasă <b>PAS</b>.',
    'O partidă are 3 mâini, dacă masa nu spune altceva. Câștigă potul cine are cele mai puține puncte în total. Credite virtuale, fără bani reali.',
  ],
});
