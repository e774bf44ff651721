import { casinoPage } from '../../pages/markup/casino.ts';
import { BOARD, rouletteMarkup, rouletteRules } from '../roulette/markup.ts';

const photo = (name: string): string => `/games/roulettelive/img/${name}.webp`;

/**
 * The photograph and everything that moves in it, in one element that the camera zooms as a whole.
 */
const filmedTable = `
<div id="camera"><div id="zoomLayer">
  <img id="scene" src="${photo('bg')}" alt="">
  <div id="wheel" aria-hidden="true">
    <div id="rotor"><img src="${photo('rotor')}" alt=""></div>
    <i id="ball" hidden></i>
  </div>
  <i id="gloss" aria-hidden="true"></i>
  <img id="turret" src="${photo('turret')}" alt="">
  <video id="rVid" src="/games/roulettelive/spin.webm" muted playsinline preload="auto" aria-hidden="true"></video>
  ${BOARD}
</div></div>`;

export const page = casinoPage({
  heading: 'RULETĂ LIVE',
  logic: ['RouletteEngine'],
  texts: ['site/games/roulette'],
  sub: 'Ruletă europeană, cu un singur zero, cu crupieră. Toți jucătorii de la masă pariază pe aceeași roată.',
  rulesTitle: 'PARIURI ȘI PLĂȚI',
  rules: rouletteRules('eu'),
  markup: rouletteMarkup('eu', filmedTable),
});
