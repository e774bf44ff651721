import type { SlotTheme } from '../theme.ts';
import { copper, daciiLook } from './look.ts';
import { common } from './symbols.ts';

export const timpului: SlotTheme = {
  ...daciiLook,
  id: 'timpului',
  name: 'Mașina Timpului',
  colors: {
    metal: copper,
    plate: ['#1a1008', '#342010'],
    drum: ['#1c1208', '#8a6a48', '#140c06'],
    glow: '#35e0e0',
    ink: '#0e0804',
  },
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
