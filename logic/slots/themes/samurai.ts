import type { SlotTheme } from '../theme.ts';
import { drum } from './look.ts';
import { roman } from './symbols.ts';

export const samurai: SlotTheme = {
  ...drum,
  id: 'samurai',
  name: 'Samurai',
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
