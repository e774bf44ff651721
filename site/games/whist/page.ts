/*
 * Describes the Whist page: its headings, rules and the bidding box placed inside the shared
 * markup for trick games.
 */
import { matchPage } from '../../pages/markup/match.ts';
import { trickMarkup } from '../../screens/match/tricks/markup.ts';

/**
 * Starts hidden and empty. The bidding code shows the section and fills bidBtns and bidNote, so
 * those ids must stay.
 */
const bidding = `
<section id="wBid" class="pane" hidden aria-labelledby="bidTitle">
  <h3 id="bidTitle" class="title">Câte mâini iei?</h3>
  <div id="bidBtns"></div>
  <p id="bidNote"></p>
</section>`;

/**
 * The rules are prose and have to be kept in step with the engine by hand. For four players they
 * describe 4 + 6 + 4 + 6 + 4 = 24 hands, and for short tables 8 + 7 = 15. The entries contain
 * inline tags for the bold terms and the small print.
 */
export const page = matchPage('whist', {
  heading: 'WHIST',
  title: 'Whist',
  texts: ['site/screens/match/tricks', 'site/screens/cards'],
  markup: trickMarkup(bidding),
  intro:
    'Whist românesc 1…8…1, între 3 și 6 jucători. Miză egală; câștigă cine are cele mai multe puncte la final.',
  rules: [
    '<b>Cărțile:</b> câte 8 de jucător, cele mai mari din pachet (la 4 jucători, de la 7 la as). Se joacă atâtea mâini de 1 carte câți jucători sunteți, apoi mâini de 2, 3… 7 cărți, atâtea mâini de 8 câți jucători sunteți, apoi 7, 6… 2 și iar mâini de 1. La mesele scurte: 1 … 8 … 1, o singură dată.',
    '<b>Atuul</b> e culoarea cărții întoarse după împărțire. În mâinile de 8 cărți nu există atu.',
    '<b>Licitația:</b> fiecare spune câte mâini ia. Cel care împarte vorbește ultimul și nu are voie să facă totalul egal cu numărul de cărți.',
    '<b>Jocul:</b> pui din culoarea cerută; dacă n-ai, pui atu; dacă n-ai nici atu, pui orice. Ia cel mai mare atu, altfel cea mai mare carte din culoarea cerută. Cine ia deschide mâna următoare.',
    '<b>Punctele:</b> dacă iei exact cât ai zis, primești 5 + licitația (ai zis 2 și ai luat 2: +7). Altfel pierzi câte un punct pentru fiecare mână în plus sau în minus. Fără mâinile de 1 carte: 5 reușite la rând aduc +10, 5 ratări la rând costă −10.',
    '<small>Câștigă cine are cele mai multe puncte după ultima mână; la egalitate potul se împarte. Miza se ia la începutul partidei. Mesele se completează repede. Cine nu joacă la timp e jucat automat. Credite virtuale, fără bani reali.</small>',
  ],
});
