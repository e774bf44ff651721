/*
 * Builds the static page of the video poker game: crest, cards, pay table, gamble panel, bet
 * boxes, buttons and rules. Cards and payouts are left empty for the script, which fills the pay
 * list through the id `pays`. The ids link this markup to main.ts and to the shared machine's code
 * and styles.
 */
import { drawing } from '../../base/icons.ts';
import { RULES } from '../../pages/markup/bar.ts';
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

/**
 * Each entry becomes one paragraph of the rules window. The limit of 5 doublings and the lowest
 * paid hand are written out here, so they must be changed by hand if the game's rules change.
 */
const TEXTS = [
  'Video poker cu 52 de cărți, în care toți cei patru de 2 sunt jokeri: înlocuiesc orice carte.',
  '1. Alegi pariul și apeși ÎMPARTE. 2. Atingi cărțile pe care le păstrezi sau butoanele ȚINE de sub ele. 3. Apeși SCHIMBĂ: celelalte se schimbă și primești plata din tabel.',
  'Jocul îți propune singur cărțile bune de ținut. Dacă le-ai schimbat, Sugestie pune propunerea la loc.',
  'Cea mai mică mână plătită: Trei de un fel. Cele mai mari: Chintă roială naturală (fără niciun 2) și Patru de 2.',
  'DUBLAJ: după câștig poți dubla de cel mult 5 ori, ghicind dacă următoarea carte e roșie sau neagră. Poți încasa oricând, întreg sau jumătate.',
  'Credite virtuale, fără bani reali.',
];

/**
 * `rest` is inserted as raw attributes, which lets one helper make hidden, disabled and labelled
 * buttons.
 */
const button = (id: string, look: string, text: string, rest = ''): string =>
  `<button id="${id}" class="button ${look}" type="button" ${rest}>${text}</button>`;

/**
 * The suggestion, colour, gamble and half buttons start hidden, since none applies before a deal;
 * refresh in main.ts reveals the suggestion. The deal button is visible but disabled at first. Its
 * caption has a span of its own, so the text can change without touching the button. The first
 * message repeats the idle text of main.ts, and the two should stay the same.
 */
const markup = `
<header class="crest">
  <img src="/games/doiari/img/crest.webp" alt="">
  <h2 class="title">Poker cu Doiari</h2>
  <p class="ribbon">✦ Toți de 2 sunt jokeri ✦</p>
</header>
<div id="hand"></div>
<section id="payPanel"><h3>✦ Tabel de plăți ✦</h3><ul id="pays"></ul></section>
<section id="gamble" aria-label="Dublaj" hidden>
  <h3>✦ Dublaj ✦</h3>
  <img id="gCard" alt="">
  <div id="gLadder"></div>
</section>
<div class="boxes">
  <div class="plate"><span class="label">CREDITE</span><b id="credit2" class="number">0</b></div>
  <div class="bet">
    ${button('betMinus', 'violet', '−', 'aria-label="Pariu mai mic"')}
    <div class="plate"><span class="label">PARIU</span><b id="bet" class="number">1</b></div>
    ${button('betPlus', 'violet', '+', 'aria-label="Pariu mai mare"')}
  </div>
  <div class="plate" id="winBox"><span class="label">CÂȘTIG</span><b id="win" class="number">0</b></div>
</div>
<p id="msg" role="status">Alege pariul și apasă ÎMPARTE.</p>
<footer class="deeds steady">
  ${button('btnHint', 'violet', `${drawing('hand')}Sugestie`, 'hidden')}
  ${button('btnRed', 'danger', 'ROȘU', 'hidden')}
  ${button('btnBlack', 'alt', 'NEGRU', 'hidden')}
  ${button('btnGamble', 'violet', `${drawing('arrow-up-down')}Dublaj`, 'hidden')}
  ${button('btnHalf', 'violet', '<i>½</i>Încasează ½', 'hidden')}
  ${button('btnDeal', 'gold', '<span id="dealTxt">ÎMPARTE</span>', 'disabled')}
</footer>
${rulesPanel('POKER CU DOIARI', TEXTS.map(text => `<p>${text}</p>`).join(''))}`;

/**
 * The finished markup goes into the shared house page, which adds the frame around it.
 */
export const page = housePage({
  heading: 'Poker cu Doiari',
  texts: ['site/screens/cards', 'site/screens/house/video-poker'],
  info: RULES,
  markup,
});
