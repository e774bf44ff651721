import type { SlotTheme } from '../theme.ts';
import { gold, softLabels } from './look.ts';
import { symbol } from './symbols.ts';

export const luckydrop: SlotTheme = {
  id: 'luckydrop',
  name: 'Rivid Evir 777',
  colors: {
    metal: gold,
    plate: ['#1c0a3c', '#34126a'],
    drum: ['#1a0a40', '#7a5ac0', '#12062c'],
    glow: '#ff4ac8',
    ink: '#0c0420',
  },
  maxLines: 5,
  maxHold: 0,
  freeSpins: {},
  plinko: {
    mults: [2, 5, 10, 100, 50, 25],
    weights: [46, 30, 17, 0.6, 1.6, 4.8],
    balls: { 3: 3, 4: 4, 5: 5 },
  },
  plinkoGamble: { mults: [0, 1, 2, 10, 2, 0], weights: [26, 17, 15, 2, 15, 25] },
  symbols: [
    symbol('sapte', '7 roșu', 3, [0, 175, 700, 2500]),
    symbol('diamant', 'Diamantul', 4, [0, 105, 350, 1300]),
    symbol('stea', 'Steaua', 5, [0, 70, 245, 875]),
    symbol('bar3', 'BAR triplu', 6, [0, 52, 175, 600]),
    symbol('bar2', 'BAR dublu', 7, [0, 38, 130, 450]),
    symbol('bar', 'BAR', 8, [0, 28, 95, 330]),
    symbol('monede', 'Monedele', 9, [0, 23, 76, 265]),
    symbol('clopot', 'Clopoțelul', 10, [0, 19, 58, 205]),
    symbol('cirese', 'Cireșele', 11, [5, 15, 48, 165]),
    symbol('plinko', 'Bonus Plinko (scatter)', 2.1, [0, 0, 0, 0], { scatter: true }),
  ],
  img: 'assets/img/',
  imgVer: 1,
  snd: '../dacii/assets/snd/',
  cardImg: '../dacii/assets/img/',
  geom: { RX: 391.6, RW: 216.9, RG: 4.5, RY: 270.3, CH: 195.7 },
  labels: softLabels,
};
