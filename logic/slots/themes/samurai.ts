import type { SlotTheme } from '../theme.ts';
import { defaultLook, gold } from './look.ts';
import { roman } from './symbols.ts';

export const samurai: SlotTheme = {
  ...defaultLook,
  id: 'samurai',
  name: 'Samurai',
  colors: {
    metal: gold,
    plate: ['#1a080e', '#340c14'],
    drum: ['#1c0a12', '#8a5a62', '#14060c'],
    glow: '#ff6a4a',
    ink: '#100408',
  },
  maxLines: 9,
  maxHold: 0,
  freeSpins: { 3: 8, 4: 8, 5: 8 },
  fsMultiplier: 3,
  symbols: roman({
    samurai: 'Samurai (wild)',
    dragon: 'Dragon (scatter)',
    geisha: 'Gheișa',
    A: 'A',
    K: 'K',
    Q: 'Q',
    J: 'J',
    T: '10',
  }),
};
