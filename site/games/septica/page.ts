import { matchPage } from '../../pages/markup/match.ts';

const button = (id: string, look: string, text: string, below: string): string =>
  `<button id="${id}" class="button ${look}" type="button" hidden>${text}<small>${below}</small></button>`;

const suit = (sign: string, name: string, red = ''): string =>
  `<button type="button" class="${red}" aria-label="${name}">${sign}</button>`;

const markup = `
<p id="felt" aria-hidden="true"><span data-noi18n>VESKORA</span><small>ȘEPTICĂ AMERICANĂ</small></p>
<div id="plates"></div>
<button id="sDeck" type="button" aria-label="Trage o carte"><span class="stock"></span><b id="deckN">52</b><small>PACHET</small></button>
<div id="sPile" role="group" aria-label="Cărțile de pe masă"></div>
<p id="sSuit" hidden><b id="sSuitI"></b><small>CULOAREA</small></p>
<b id="sPen" hidden></b>
<p id="sMsg"></p>
<div id="sHand" role="group" aria-label="Cărțile tale"></div>
<div id="sCtl">
  ${button('btnDraw', 'info', 'TRAGE', 'O CARTE')}
  ${button('btnPass', 'collect', 'DAU', 'MAI DEPARTE')}
  ${button('btnStay', 'danger', 'STAU', 'O TURĂ')}
</div>
<div id="sPick" class="overlay" hidden>
  <section class="panel question" role="dialog" aria-modal="true" aria-labelledby="spTitle">
    <h2 id="spTitle" class="title">ALEGE CULOAREA</h2>
    <div id="spSuits">${suit('♠', 'pică')}${suit('♥', 'inimă', 'red')}${suit('♦', 'caro', 'red')}${suit('♣', 'treflă')}</div>
    <button id="spCancel" class="button alt" type="button">RENUNȚ</button>
  </section>
</div>`;

export const page = matchPage('septica', {
  heading: 'ȘEPTICĂ AMERICANĂ',
  texts: ['site/screens/cards', 'site/screens/match/shedding'],
  markup,
  intro: '2–4 jucători, câte 5 cărți. Miză egală, câștigă primul care rămâne fără cărți.',
  rulesTitle: 'CUM SE JOACĂ ȘEPTICA AMERICANĂ',
  rules: [
    '<b>Cărțile:</b> un pachet de 52. Fiecare primește 5 cărți și una se întoarce pe masă. Câștigă primul care rămâne fără cărți.',
    '<b>Tura:</b> pui o carte de aceeași culoare sau de aceeași valoare cu cea de pe masă. Dacă n-ai, tragi o carte: o pui dacă se potrivește, altfel dai mai departe.',
    '<b>Cărțile speciale:</b> 7 merge pe orice și alegi tu culoarea. 2 și J: următorul trage 2 cărți, dar poate răspunde cu 2 sau J și se adună: 4, 6 și tot așa. As: următorul stă o tură, dacă nu pune și el un As; altfel apasă <b>STAU</b>.',
    '<b>Pe ecran:</b> cărțile pe care le poți pune sunt ridicate și luminate; atinge una ca s-o pui. Ca să tragi, atinge pachetul sau <b>TRAGE O CARTE</b>.',
    'Miza se ia din cont la început, iar câștigătorul ia potul. Mesele se completează repede, ca nimeni să nu aștepte. Credite virtuale, fără bani reali.',
  ],
});
