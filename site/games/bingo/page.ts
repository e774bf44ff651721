/*
 * Builds the static bingo page: a markup skeleton with the drum, cards, board, player list and
 * banner, plus the texts for matchPage. The sections are nearly empty because the screen code
 * fills them while the match runs.
 */
import { matchPage } from '../../pages/markup/match.ts';

/**
 * The screen code looks these elements up by id, once, when it is created. The ids must therefore
 * match the ones used there, and the markup must be in the document first.
 */
const markup = `
<section id="machine" class="pane">
  <div id="bTop" class="big idle"></div>
  <p id="bCount">Așteptăm prima bilă</p>
  <div id="bLast"></div>
  <p id="bMode"></p>
</section>
<section id="bCards" aria-label="Biletele tale"></section>
<section id="bBoard" class="pane" aria-label="Numerele extrase"></section>
<section id="plates" class="pane"></section>
<div id="bBanner" hidden></div>`;

export const page = matchPage('bingo', {
  heading: 'BINGO',
  title: 'Bingo',
  credit: 'CONT',
  markup,
  intro: 'Bingo cu 75 de bile, cu alți jucători. Miză egală; primul care face BINGO ia potul.',
  rules: [
    '<b>Biletele:</b> primești unul sau mai multe bilete de 5 × 5, după masă. Sub B sunt numere de la 1 la 15, sub I de la 16 la 30, sub N de la 31 la 45, sub G de la 46 la 60, sub O de la 61 la 75. Mijlocul e liber.',
    '<b>Extragerea:</b> la câteva secunde iese câte o bilă din 75. Numerele ies la fel pentru toți și se marchează singure.',
    '<b>BINGO:</b> la mesele „linie” câștigă primul rând, prima coloană sau prima diagonală completă; la mesele „bilet plin” îți trebuie tot biletul. Dacă mai mulți fac BINGO la aceeași bilă, împart potul.',
    'În dreapta vezi numerele ieșite și cât îi mai lipsește fiecărui jucător.',
    '<small>Miza se ia la începutul partidei, iar câștigătorul ia potul. Mesele se umplu repede. Creditele sunt virtuale, fără bani reali.</small>',
  ],
});
