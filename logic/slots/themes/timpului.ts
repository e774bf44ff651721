import type { SlotTheme } from '../theme.ts';
import { borrowed } from './look.ts';
import { common } from './symbols.ts';

export const timpului: SlotTheme = {
  ...borrowed,
  id: 'timpului',
  name: 'Mașina Timpului',
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    portal: 'Portalul timpului (wild)',
    ceas: 'Ceasul mare (scatter)',
    clepsidra: 'Clepsidra',
    dirijabil: 'Dirijabilul',
    ceasbuzunar: 'Ceasul de buzunar',
    glob: 'Globul',
    k: 'Regele K',
    q: 'Dama Q',
  }),
};
