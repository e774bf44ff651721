import type { SlotTheme } from '../theme.ts';
import { daciiLook, gold, softLabels } from './look.ts';
import { symbol } from './symbols.ts';

export const legume: SlotTheme = {
  ...daciiLook,
  id: 'legume',
  name: 'Rezidavuza Vovi',
  colors: {
    metal: gold,
    plate: ['#2a1608', '#4a2a12'],
    drum: ['#a88a58', '#fff4d8', '#8a6c3c'],
    glow: '#ffd23c',
    ink: '#1a0e04',
  },
  maxLines: 25,
  maxHold: 0,
  freeSpins: { 3: 8, 4: 12, 5: 15 },
  fsProgressive: true,
  fsMaxMult: 5,
  wildReels: [1, 2, 3],
  expandWild: [1, 2, 3],
  symbols: [
    symbol('wild', 'Lada de aur (wild)', 1.8, [0, 0, 0, 0], { wild: true }),
    symbol('bonus', 'Lada cu legume (bonus)', 1.7, [0, 2, 10, 50], { scatter: true }),
    symbol('rosie', 'Roșia', 4, [0, 30, 120, 480]),
    symbol('porumb', 'Porumbul', 6, [0, 18, 71, 240]),
    symbol('vanata', 'Vânăta', 7, [0, 14, 48, 180]),
    symbol('ardei', 'Ardeiul', 9, [0, 10, 30, 120]),
    symbol('broccoli', 'Broccoli', 12, [0, 6, 18, 71]),
    symbol('morcov', 'Morcovul', 12, [0, 6, 18, 71]),
    symbol('ceapa', 'Ceapa', 14, [2, 5, 14, 60]),
  ],
  snd: '../fructe/assets/snd/',
  curve: 0.5,
  drum: { persp: 760, tilt: 1 },
  geom: { RX: 201, RW: 304, RG: 0, RY: 154, CH: 232.7 },
  labels: softLabels,
};
