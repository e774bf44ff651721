/*
 * Assembles the static page of the video poker game and hands it to `housePage`, which wraps it
 * for the site. The markup holds the pay table, the doubling panel, the hand and the desk with its
 * keys. Lists and amounts start empty or with a plain number, and scripts fill them by id:
 * `main.ts` uses `pays`, `mini` and `miniRow`, and `ladder.ts` uses `gStack` and `gLadder`.
 */
import { RULES } from '../../pages/markup/bar.ts';
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

/**
 * Shown as paragraphs of the rules window. The percentage and the number of doublings are only
 * text, so they must be kept in step with the game's real values by hand.
 */
const TEXTS = [
  'Poker la aparat cu 52 de cărți clasice și un JOKER, care înlocuiește orice carte.',
  '1. Alegi pariul și apeși DEAL. 2. Atingi cărțile pe care le ții: pe ele apare HOLD. 3. Apeși DRAW: celelalte se schimbă și primești plata din tabel.',
  'MINIBONUS: 2% din fiecare pariu al tău se adună în minibonus. Îl câștigi întreg când faci Careu sau o mână mai mare.',
  'DUBLAJ: după câștig poți dubla de cel mult 7 ori. Cărțile ieșite se așază în stânga, iar scara din dreapta arată cât ai urcat. Ghicești dacă următoarea carte e roșie sau neagră. Poți încasa oricând, întreg sau jumătate.',
  'Cea mai mică mână plătită: Două perechi. Credite virtuale, fără bani reali.',
];

/**
 * `rest` takes raw attributes such as `hidden`, `disabled` or a label; the template already
 * supplies the space before them.
 */
const key = (id: string, look: string, text: string, rest = ''): string =>
  `<button id="${id}" class="key ${look}" type="button" ${rest}>${text}</button>`;

/**
 * The doubling keys start hidden and the deal key disabled, so none of them can be used before a
 * script enables it. The first message equals the `idle` text in `main.ts`.
 */
const markup = `
<img class="logo" src="/games/starpoker/img/vp_logo.webp" alt="">
<section id="payPanel">
  <img src="/games/starpoker/img/vp_art.webp" alt="">
  <ul id="pays"></ul>
  <p id="miniRow"><span>MINIBONUS (Careu sau mai mare)</span><b id="mini" class="number">0</b></p>
</section>
<section id="gamble" aria-label="Dublaj" hidden>
  <div id="gStack"></div>
  <div id="gLadder"></div>
</section>
<div id="hand"></div>
<p id="msg" role="status">Jocul s-a terminat. Alege pariul.</p>
<footer class="desk">
  <div class="bet">
    ${key('betMinus', 'white', '−', 'aria-label="Pariu mai mic"')}
    <div class="lamp"><small>PARIU</small><b id="bet" class="number">1</b></div>
    ${key('betPlus', 'white', '+', 'aria-label="Pariu mai mare"')}
  </div>
  <div class="lamp" id="winBox"><small>CÂȘTIG</small><b id="win" class="number">0</b></div>
  <div class="deeds steady">
    ${key('btnRed', 'red', 'ROȘU', 'hidden')}
    ${key('btnBlack', 'black', 'NEGRU', 'hidden')}
    ${key('btnHalf', 'white', '½ ÎNCASEAZĂ', 'hidden')}
    ${key('btnGamble', 'yellow', 'DUBLAJ', 'hidden')}
  </div>
  ${key('btnDeal', 'main', '<span id="dealTxt">DEAL</span>', 'disabled')}
</footer>
${rulesPanel('VIDEO POKER', TEXTS.map(text => `<p>${text}</p>`).join(''))}`;

/**
 * `RULES` is the value imported for the bar, not the rule texts, which are already part of
 * `markup`.
 */
export const page = housePage({
  heading: 'Video Poker',
  title: 'Video Poker',
  label: 'Video Poker, poker la aparat cu Joker',
  texts: ['site/screens/cards', 'site/screens/gamble', 'site/screens/house/video-poker'],
  info: RULES,
  markup,
});
