import type { SlotTheme } from '../theme.ts';
import { defaultLook, silver } from './look.ts';
import { symbol } from './symbols.ts';

export const fructe: SlotTheme = {
  ...defaultLook,
  id: 'fructe',
  name: 'Durarir Izedivi',
  colors: {
    metal: silver,
    plate: ['#2a060a', '#4a0c12'],
    drum: ['#8a7a62', '#fff6e0', '#7a6a52'],
    glow: '#ffc95a',
    ink: '#1a0204',
  },
  maxLines: 5,
  freeSpins: {},
  wildReels: [1, 2, 3],
  symbols: [
    symbol('cherry', 'Cireșe', 28, [3, 10, 36, 105]),
    symbol('lemon', 'Lămâie', 24, [0, 14, 40, 140]),
    symbol('orange', 'Portocală', 24, [0, 15, 40, 140]),
    symbol('plum', 'Prună', 24, [0, 15, 40, 140]),
    symbol('grapes', 'Struguri', 13, [0, 36, 105, 355]),
    symbol('melon', 'Pepene', 13, [0, 36, 105, 355]),
    symbol('seven', 'Șeptar', 6, [0, 72, 355, 1780]),
    symbol('scatter', 'Cristal (scatter)', 6, [0, 2, 10, 50], { scatter: true }),
    symbol('wild', 'Phoenix (wild)', 3, [0, 0, 0, 0], { wild: true }),
  ],
  imgVer: 5,
  geom: { RX: 300.5, RW: 255, RG: 10.5, RY: 189, CH: 207.94 },
};
