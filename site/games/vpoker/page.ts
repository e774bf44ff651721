/*
 * Builds the static page of the joker machine as one HTML string, from the jackpot plate to the
 * desk, the gamble window and the rules. The game's script finds the elements by their ids, so
 * these have to match on both sides. The gamble window comes from a shared helper that is told
 * which ids, scene and card backs to use here.
 */
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';
import { gambleWindow } from '../../screens/gamble/window.ts';

/**
 * Each entry becomes a paragraph of the rules panel. The limit of five doublings and the lowest
 * paid hand are written out as prose, so a change in the game's logic has to be repeated here by
 * hand.
 */
const RULES = [
  'Video poker ca la aparat, cu un pachet de 52 de cărți și un JOKER. Jokerul înlocuiește orice carte.',
  '1. Alegi pariul și apeși DEAL: primești 5 cărți. 2. Atingi cărțile pe care le ții (HOLD). Cu AUTO HOLD aparatul îți propune cărțile bune. 3. Apeși DRAW: celelalte cărți se schimbă și primești plata din tabel.',
  'După un câștig poți încasa, lua jumătate sau dubla: ghicești dacă următoarea carte e roșie sau neagră (de cel mult 5 ori).',
  'JACKPOT: crește din fiecare pariu, la toți jucătorii. Îl câștigi cu Chintă roială sau Cinci de un fel: întreg la pariul maxim, o parte proporțională cu pariul la pariuri mai mici.',
  'Cea mai mică mână plătită: Două perechi. Credite virtuale, fără bani reali.',
];

const HINT = 'Roșu sau negru? Ghicește culoarea cărții și dublezi câștigul';

/**
 * The children of bigWin are filled by position, title first and amount second, so their order
 * matters. The ids gPyr and gFace are handed to gambleWindow because the pyramid code looks them
 * up. Doubling and halving start hidden and the dome starts disabled, so nothing can be played
 * before the script takes over.
 */
const markup = `
<div class="cabinet panel"></div>
<section class="jackpot plate" id="jpBox">
  <span class="label">JACKPOT</span>
  <b class="amount" id="jackpot">0</b>
  <small id="jpNote">Chintă roială sau Cinci de un fel · întreg la pariul maxim</small>
</section>
<ul id="paytable"></ul>
<div id="hand"></div>
<p id="msg" role="status">Alege pariul și apasă DEAL</p>
<footer class="desk">
  <div class="bet">
    <span class="label">PARIU</span>
    <button id="betMinus" class="button alt" type="button" aria-label="Pariu mai mic">−</button>
    <b id="bet" class="number">1</b>
    <button id="betPlus" class="button alt" type="button" aria-label="Pariu mai mare">+</button>
    <button id="betMax" class="button violet" type="button">MAX</button>
  </div>
  <div class="plate" id="winBox"><span class="label">CÂȘTIG</span><b class="number" id="win">0</b></div>
  <div class="deeds steady">
    <button id="btnAuto" class="button alt" type="button">AUTO HOLD</button>
    <button id="btnGamble" class="button collect" type="button" hidden><b>DUBLAJ</b><small>ROȘU / NEGRU</small></button>
    <button id="btnHalf" class="button violet" type="button" hidden>½ ÎNCASEAZĂ</button>
  </div>
  <button id="btnDeal" class="dome" type="button" disabled><span id="dealTxt">DEAL</span></button>
</footer>
<div id="bigWin" hidden><b class="title"></b><b class="amount"></b></div>
${gambleWindow({
  pyramid: 'gPyr',
  face: 'gFace',
  hint: HINT,
  scene: '/games/vpoker/img/bg.webp',
  backs: ['/games/vpoker/assets/cards/back.webp', '/games/vpoker/assets/cards/back_black.webp'],
})}
${rulesPanel('RAZEV ODUDO', RULES.map(text => `<p>${text}</p>`).join(''))}`;

export const page = housePage({
  heading: 'RAZEV ODUDO',
  label: 'Razev Odudo, video poker cu Joker',
  texts: ['site/screens/cards', 'site/screens/gamble', 'site/screens/house/video-poker'],
  markup,
});
