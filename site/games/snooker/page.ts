import { matchPage } from '../../pages/markup/match.ts';
import { closing, howToPlay, poolMarkup } from '../../screens/match/pool/markup.ts';

const board = `
<p id="score"><b id="sc0">0</b><span id="scMid">SNOOKER</span><b id="sc1">0</b></p>`;

export const page = matchPage('snooker', {
  heading: 'SNOOKER',
  title: 'Snooker',
  markup: poolMarkup({
    hall: 'Sala de snooker',
    table: 'Masa de snooker',
    turn: 'Snooker',
    board,
    beside: '<p id="sBreak"></p>',
    strip: '<p id="duelOn" hidden></p>',
  }),
  texts: ['site/screens/match/pool'],
  intro:
    'Snooker 1 la 1, cu alt jucător sau cu calculatorul. Miză egală, câștigătorul partidei ia potul.',
  rules: [
    '<b>Bilele:</b> roșia 1 punct, galbena 2, verdea 3, maroul 4, albastra 5, rozul 6, neagra 7.',
    '<b>Ordinea:</b> bagi o roșie, apoi o culoare la alegere, care se întoarce pe masă, și tot așa. Fără roșii, culorile se bagă în ordine, de la galbenă la neagră. Punctele făcute la rând sunt un break.',
    '<b>Greșeli:</b> dacă atingi întâi altă bilă decât cea cerută sau bagi una greșită, adversarul primește cel puțin 4 puncte. Dacă intră bila albă, el o pune în semicercul „D”.',
    '<b>Partida:</b> mesele au 6, 10 sau 15 roșii. Partida se termină cu ultima neagră; câștigă cine are mai multe puncte, iar la egalitate fiecare își ia miza înapoi.',
    howToPlay(true),
    closing,
  ],
});
