import type { SlotTheme } from '../theme.ts';
import { defaultLook, gold } from './look.ts';
import { symbol } from './symbols.ts';

export const pirati: SlotTheme = {
  ...defaultLook,
  id: 'pirati',
  name: 'Comoara Piraților',
  colors: {
    metal: gold,
    plate: ['#1c0e0a', '#38190e'],
    drum: ['#10303e', '#6fa2ae', '#0c222c'],
    glow: '#ffb43c',
    ink: '#100806',
  },
  freeSpins: { 3: 10, 4: 15, 5: 20 },
  symbols: [
    symbol('rum', 'Butoi de rom', 32, [3, 10, 30, 90]),
    symbol('claw', 'Cârlig', 27, [0, 10, 35, 110]),
    symbol('cannon', 'Tun', 22, [0, 15, 45, 150]),
    symbol('swords', 'Săbii', 22, [0, 15, 45, 150]),
    symbol('parrot', 'Papagal', 15, [0, 25, 90, 270]),
    symbol('chest', 'Cufăr', 10, [0, 45, 180, 550]),
    symbol('pirate', 'Pirat', 6, [0, 90, 450, 1800]),
    symbol('flag', 'Steag (scatter)', 5, [0, 3, 18, 90], { scatter: true }),
  ],
};
