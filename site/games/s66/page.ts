import { drawing } from '../../base/icons.ts';
import { matchPage } from '../../pages/markup/match.ts';

const row = (id: string, more = ''): string =>
  `<p id="${id}"><span></span>${more}<b class="number">0</b></p>`;

const suits = (signs: string): string => `<span aria-hidden="true">${signs}</span>`;

const markup = `
<div id="plates"></div>
<div id="oppHand" aria-hidden="true"></div>
<div id="talon"><span id="trumpCard"></span><span id="tStack" aria-hidden="true"></span><i id="tLock" hidden>${drawing('lock')}</i></div>
<p id="tLbl"><b></b><span></span></p>
<p id="atu"><small>ATU</small><b id="atuSuit">♦</b></p>
<div id="trick" role="group" aria-label="Cărțile de pe masă"></div>
<p id="say" hidden></p>
<section id="score" class="pane">
  <h2 class="label"><span>Scor</span> <span id="target">(până la 7)</span></h2>
  ${row('sc1')}${row('sc0')}
  <h2 class="label">Puncte în mâna asta</h2>
  ${row('pt1')}${row('pt0', '<small id="ptPend"></small>')}
  <p class="table"><b id="tName">66</b><small id="tLimits"></small></p>
</section>
<div id="acts">
  <button id="btnSwap" class="button violet" type="button" disabled>Schimbă atuul (9)</button>
  <button id="btnClose" class="button danger" type="button" disabled>Închide talonul</button>
  <p id="aNote"></p>
</div>
<p id="turnPill" hidden><b id="bMsg"></b></p>
<div id="myHand" role="group" aria-label="Cărțile tale"></div>
<button id="btnPlay" class="button large" type="button" disabled><span id="playTxt">Joacă cartea</span></button>
<section id="handEnd" class="pane" role="status" hidden>
  <h2 id="heTitle" class="title"></h2>
  <p id="heText"></p>
  <p id="heScore"></p>
</section>`;

export const page = matchPage('s66', {
  heading: '66 · ȘAIZECI ȘI ȘASE',
  texts: ['site/screens/cards', 'site/screens/match/shedding'],
  namesTable: true,
  sign: `${suits('♠♥')} 66 ${suits('♦♣')}`,
  below: 'Șaizeci și șase',
  markup,
  intro:
    'Jocul clasic de cărți, 1 la 1, cu atu, mariaje și talon. Miză egală, câștigătorul ia potul.',
  rulesTitle: 'CUM SE JOACĂ 66',
  rules: [
    '<b>Cărțile:</b> 24, cu valorile As 11 · 10 10 · K 4 · Q 3 · J 2 · 9 0. Fiecare primește 6 cărți, iar cartea de sub talon arată atuul. Scopul: 66 de puncte.',
    '<b>Levata:</b> cât talonul e deschis răspunzi cu orice carte. Ia cartea mai mare de aceeași culoare sau atuul. Câștigătorul trage primul din talon și începe levata următoare.',
    '<b>Mariajul:</b> K și Q de aceeași culoare aduc 20 de puncte, de atu 40. Se anunță singur când joci una din ele și contează după prima ta levată. Tot după prima levată poți schimba 9 de atu cu atuul întors.',
    '<b>Închiderea:</b> dacă închizi talonul sau se termină cărțile, trebuie să răspunzi la culoare, să iei levata dacă poți, iar fără culoare să tai cu atu.',
    '<b>Punctele de joc:</b> 1, dacă adversarul are cel puțin 33; 2, dacă are mai puțin; 3, dacă n-are nicio levată. O închidere nereușită aduce adversarului cel puțin 2. Dacă nimeni nu face 66, ultima levată câștigă 1 punct. Partida ține până la numărul de puncte al mesei.',
    'Miza se ia la început, iar câștigătorul ia potul. Dacă întârzii, se joacă automat o carte pentru tine. Credite virtuale, fără bani reali.',
  ],
});
