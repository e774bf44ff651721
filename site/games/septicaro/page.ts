import { matchPage } from '../../pages/markup/match.ts';

const row = (side: string): string =>
  `<div class="${side}"><span></span><b class="number"></b><small></small></div>`;

const markup = `
<p id="felt" aria-hidden="true"><span data-noi18n>VESKORA</span><small>ȘEPTICĂ</small></p>
<div id="plates"></div>
<p id="rDeck"><span class="stock"></span><b id="deckN">32</b><small>PACHET</small></p>
<p id="rLead" hidden><b></b><span></span></p>
<div id="rTable" role="group" aria-label="Cărțile de pe masă"></div>
<section id="rScore" class="pane" hidden><h2 class="label">PUNCTE</h2>${row('ours')}${row('theirs')}<p>10 și As = 1 punct · peste 4 câștigă</p></section>
<p id="sMsg"></p>
<div id="sHand" role="group" aria-label="Cărțile tale"></div>
<div id="sCtl"><button id="btnStop" class="button collect" type="button" hidden>LAS<small>MÂNA</small></button></div>`;

export const page = matchPage('septicaro', {
  heading: 'ȘEPTICĂ',
  texts: ['site/screens/cards', 'site/screens/match/shedding'],
  markup,
  intro:
    'Șeptica românească: 1 la 1 sau 2 contra 2. Miză egală, câștigă cine adună mai mult de 4 puncte.',
  rulesTitle: 'CUM SE JOACĂ ȘEPTICA',
  rules: [
    '<b>Cărțile:</b> 32, de la 7 la As. Joci 1 la 1 sau 2 contra 2, cu colegul în fața ta. Fiecare are 4 cărți și, după fiecare mână, trage din pachet până are iar 4.',
    '<b>Mâna:</b> primul pune orice carte, apoi fiecare câte una. Taie cartea cu aceeași valoare ca prima sau un 7. Mâna o ia cine a tăiat ultimul.',
    '<b>Continuarea:</b> dacă după o tură mâna e la adversar, cine a început poate continua doar cu o carte care taie; altfel apasă <b>LAS MÂNA</b>. Cine ia mâna începe următoarea.',
    '<b>Punctele:</b> fiecare 10 și fiecare As aduce un punct, opt în total. Câștigă cine are mai mult de 4; la 4–4 fiecare își primește miza înapoi.',
    'Miza se ia din cont la început, iar câștigătorul ia potul; colegii îl împart. Mesele se completează repede, ca nimeni să nu aștepte. Credite virtuale, fără bani reali.',
  ],
});
