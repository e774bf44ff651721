import type { SlotTheme } from '../theme.ts';
import { daciiLook, silver, softLabels } from './look.ts';
import { symbol } from './symbols.ts';

export const sapte: SlotTheme = {
  ...daciiLook,
  id: 'sapte',
  name: 'Zide za 7',
  colors: {
    metal: silver,
    plate: ['#14161e', '#2a2e3a'],
    drum: ['#8a909c', '#ffffff', '#70767f'],
    glow: '#ff4a3a',
    ink: '#0a0c10',
  },
  maxLines: 5,
  maxHold: 0,
  jackpots: { 5: ['MINI', 30], 6: ['MINOR', 60], 7: ['MAJOR', 300], 8: ['GRAND', 3000] },
  symbols: [
    symbol('sapte', '7 roșu (și jackpot)', 3, [0, 120, 600, 2500], {
      jackpot: true,
      linePays: true,
    }),
    symbol('bar', 'BAR', 4, [0, 70, 230, 900]),
    symbol('struguri', 'Strugurii', 5, [0, 45, 160, 580]),
    symbol('banana', 'Bananele', 6, [0, 35, 115, 420]),
    symbol('para', 'Para', 7, [0, 28, 90, 350]),
    symbol('mar', 'Mărul', 8, [0, 22, 70, 280]),
    symbol('caisa', 'Caisa', 9, [0, 18, 58, 230]),
    symbol('cirese', 'Cireșele', 10, [5, 14, 46, 185]),
  ],
  snd: '../fructe/assets/snd/',
  curve: 0.5,
  drum: { persp: 700, tilt: 1 },
  geom: { RX: 141.2, RW: 327.5, RG: 0, RY: 156.5, CH: 233.5 },
  labels: softLabels,
};
