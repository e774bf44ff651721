import type { SlotTheme } from '../theme.ts';
import { defaultLook, silver } from './look.ts';
import { symbol } from './symbols.ts';

export const pirati2: SlotTheme = {
  ...defaultLook,
  id: 'pirati2',
  name: 'Legendele Piraților',
  colors: {
    metal: silver,
    plate: ['#08141c', '#10262e'],
    drum: ['#0a1620', '#4f7a7c', '#060e16'],
    glow: '#3af0c8',
    ink: '#040a10',
  },
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 12, 4: 12, 5: 12 },
  fsMultiplier: 2,
  symbols: [
    symbol('skull', 'Craniu (wild)', 2, [9, 105, 525, 1750], { wild: true }),
    symbol('chest', 'Cufăr (scatter)', 2.2, [0, 2, 20, 200], { scatter: true }),
    symbol('captain', 'Căpitan', 4, [0, 70, 263, 1050]),
    symbol('lady', 'Pirata', 5, [0, 53, 210, 788]),
    symbol('ship', 'Corabie', 6, [0, 35, 140, 525]),
    symbol('parrot', 'Papagal', 9, [0, 21, 70, 263]),
    symbol('cannon', 'Tun', 9, [0, 21, 70, 263]),
    symbol('wheel', 'Cârmă', 14, [0, 11, 35, 140]),
    symbol('rum', 'Rom', 14, [0, 11, 35, 140]),
    symbol('map', 'Hartă', 16, [0, 9, 26, 105]),
  ],
};
