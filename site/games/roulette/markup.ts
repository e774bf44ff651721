import { ANNOUNCED_BETS, payOn, unitsOf } from '../../../logic/casino/roulette-bets.ts';
import { betConsole, payList, ROUND } from '../../pages/markup/betting.ts';
import { crystal } from './crystal.ts';

// The wheel's pictures lie on top of each other: the fixed bowl, the rotor that turns in it, and
// the fixed reflections.

const PAYS: [string, number][] = [
  ['Număr (plin)', payOn(1)],
  ['Două numere (cal)', payOn(2)],
  ['Trei numere (stradă)', payOn(3)],
  ['Patru numere (careu)', payOn(4)],
  ['Șase numere (linie)', payOn(6)],
  ['Duzină / coloană', payOn(12)],
  ['Roșu / negru, par / impar, 1–18 / 19–36', payOn(18)],
];
const ZERO: Record<string, [string, number][]> = {
  eu: [
    ['Zero', payOn(1)],
    ['Trio 0-1-2 / 0-2-3', payOn(3)],
  ],
  us: [
    ['Zero / dublu zero (00)', payOn(1)],
    ['Trio 0-1-2 / 0-00-2 / 00-2-3', payOn(3)],
    ['Primele cinci: 0, 00, 1, 2, 3', payOn(5)],
  ],
};

const ANNOUNCED_BET_RULES = [
  'Seria mică (Tiers du cylindre): cele 12 numere de la 27 la 33, pe partea opusă lui zero; 6 jetoane, câte unul pe caii 5-8, 10-11, 13-16, 23-24, 27-30 și 33-36.',
  'Vecinii lui zero (Voisins du zéro): cele 17 numere de la 22 la 25, de o parte și de alta a lui zero; 9 jetoane, câte două pe trio 0-2-3 și pe careul 25-26-28-29, câte unul pe caii 4-7, 12-15, 18-21, 19-22 și 32-35.',
  'Orfanii (Orphelins): 1, 6, 9, 14, 17, 20, 31 și 34, numerele rămase între celelalte două serii; 5 jetoane, unul pe numărul 1 și câte unul pe caii 6-9, 14-17, 17-20 și 31-34.',
];

const HOW_TO_BET =
  'Alegi jetonul de jos și atingi masa: pe număr pariezi pe el, pe linia dintre două numere pe amândouă, în colțul a patru numere pe toate patru, pe marginea de jos a unei coloane pe cele trei numere ale ei, în colțul de jos dintre două coloane pe cele șase. Când se închid pariurile, crupierul anunță „No more bets”. Când expiră timpul, roata pornește. Credite virtuale, fără bani reali.';

const KEYBOARD_HELP =
  'Cu tastatura: săgețile duc de la un număr la altul, iar cu Shift și pe liniile și colțurile dintre ele; Enter pune jetonul.';

export const BOARD = '<div id="rBoard"></div>';

/** Returns the markup of a wheel seen from above and of the betting board. */
const drawnTable = (us: boolean): string => `
<div id="wheel" aria-hidden="true">
  <img src="/games/roulette/assets/img/bowl.webp" alt="">
  <div id="rotor">
    <img src="/games/roulette/assets/img/rotor${us ? '_us' : ''}.webp" alt="">
    ${crystal()}
  </div>
  <i class="gloss"></i>
  <i id="ball" hidden></i>
</div>
${BOARD}`;

export function rouletteMarkup(variant: 'eu' | 'us', table = drawnTable(variant === 'us')): string {
  const us = variant === 'us';
  const announcedBets = ['tiers', 'orphelins', 'voisins'].map(
    id =>
      `<button id="${id}" class="button alt finger call" type="button"><b>${ANNOUNCED_BETS[id].name.toUpperCase()}</b><small>${unitsOf(ANNOUNCED_BETS[id])} jetoane</small></button>`,
  );
  return `${table}
<div id="resBall" hidden><b id="resNum"></b><small id="resTxt"></small></div>
${ROUND}
<div id="hist"></div>
${betConsole('SPIN', 'data-noi18n')}
${us ? '' : `<div class="calls">${announcedBets.join('')}</div>`}
<div id="tip" class="tooltip" hidden></div>`;
}

export function rouletteRules(variant: 'eu' | 'us'): string {
  const announcedRules =
    variant === 'us' ? '' : ANNOUNCED_BET_RULES.map(text => `<p>${text}</p>`).join('');
  return `${payList([...PAYS, ...ZERO[variant]])}${announcedRules}<p>${HOW_TO_BET}</p><p class="keys">${KEYBOARD_HELP}</p>`;
}
