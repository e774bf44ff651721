/*
 * Builds the static page of the game as one HTML string: the marquee, pay table, doubling panel,
 * gamble section, hand, desk and rules. The ids in it are the contract with the game's script,
 * which looks up coins, denom, btnDenom, dblPanel and others by name, so renaming one means
 * changing both sides.
 */
import { drawing } from '../../base/icons.ts';
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

/**
 * Each entry becomes one paragraph of the rules panel. The figures are plain prose and don't
 * follow the config: 4.000 for five coins is 800 a coin, against 250 a coin at 1.250.
 */
const TEXTS = [
  'Video poker cu 52 de cărți, fără jokeri (Jacks or Better).',
  '1. Alegi între 1 și 5 monede cu − și +, iar cu MONEDA valoarea unei monede. 2. Apeși ÎMPARTE. 3. Apeși ȚINE sub cărțile pe care le păstrezi: jocul ți le propune deja pe cele mai bune. 4. Apeși SCHIMBĂ: celelalte se schimbă și primești plata din tabel.',
  'Cea mai mică mână plătită: o pereche de J, Q, K sau A. Cu 5 monede, Chinta roială plătește 4.000 în loc de 1.250: de aceea coloana cu 5 credite e evidențiată.',
  'DUBLAJ: după câștig poți dubla de cel mult 5 ori, pe roșu sau negru. Poți încasa oricând, întreg sau jumătate (½).',
  'Taste: Spațiu sau Enter pentru Împarte / Schimbă / Încasează, 1 până la 5 ca să ții o carte.',
  'Credite virtuale, fără bani reali.',
];

/**
 * The text goes in as HTML, so it can hold nested elements such as the b with the id denom. The
 * last argument takes whole attributes, for example hidden or an aria-label.
 */
const key = (id: string, look: string, text: string, rest = ''): string =>
  `<button id="${id}" class="button ${look}" type="button" ${rest}>${text}</button>`;

/**
 * Shows the state before the script has run: the deal button is disabled, the gamble section and
 * its button are hidden, and the lamps hold placeholder amounts.
 */
const markup = `
<header class="marquee">
  <i class="bulbs"></i><i class="bulbs odd"></i>
  <span>♠ <em>♥</em></span><img src="/games/vpdeluxe/img/crown.webp" alt="">
  <h2>Dodur Udura Zezode</h2>
  <img src="/games/vpdeluxe/img/crown.webp" alt=""><span><em>♦</em> ♣</span>
</header>
<section id="payPanel"><table id="pays"></table></section>
<button id="dblPanel" type="button">
  <img src="/games/vpdeluxe/img/fan.webp" alt="">
  <b class="sign">DUBLAJ${drawing('chevron-right')}</b>
  <span id="dblTxt"></span>
</button>
<section id="gamble" aria-label="Dublaj" hidden>
  <h3>DUBLAJ <small>roșu sau negru?</small></h3>
  <img id="gCard" alt="">
  <div id="gLadder"></div>
  <div id="gHist"></div>
</section>
<div id="hand"></div>
<p id="msg" role="status">Alege pariul și apasă ÎMPARTE.</p>
<div id="choice">
  ${key('btnRed', 'danger', '<b>ROȘU</b><i>♥ ♦</i>')}
  ${key('btnHalf2', 'collect', '<b>ÎNCASEAZĂ</b><i>½</i>')}
  ${key('btnBlack', 'alt', '<b>NEGRU</b><i>♠ ♣</i>')}
</div>
<footer class="desk steady">
  <div class="lamp"><small>CREDIT</small><b id="credit2" class="number">0</b></div>
  ${key('betMinus', 'info', '−', 'aria-label="Mai puține monede"')}
  <div class="lamp"><small>PARIU</small><b id="coins" class="number">5</b></div>
  ${key('betPlus', 'info', '+', 'aria-label="Mai multe monede"')}
  ${key('btnDenom', 'info', '<small>MONEDA</small><b id="denom">×1</b>', 'aria-label="Valoarea monedei"')}
  <div class="lamp" id="winBox"><small>CÂȘTIG</small><b id="win" class="number">0</b></div>
  ${key('btnRules', 'alt', 'REGULI')}
  ${key('btnGamble', 'violet', 'DUBLAJ', 'hidden')}
  ${key('btnDeal', 'main', '<span id="dealTxt">ÎMPARTE</span>', 'disabled')}
</footer>
${rulesPanel('DODUR UDURA ZEZODE', TEXTS.map(text => `<p>${text}</p>`).join(''))}`;

export const page = housePage({
  heading: 'Dodur Udura Zezode',
  texts: ['site/screens/cards', 'site/screens/house/video-poker'],
  info: '',
  markup,
});
