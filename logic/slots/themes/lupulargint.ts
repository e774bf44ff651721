import type { SlotTheme } from '../theme.ts';
import { borrowed } from './look.ts';
import { common } from './symbols.ts';

export const lupulargint: SlotTheme = {
  ...borrowed,
  id: 'lupulargint',
  name: 'Lupul de Argint',
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    lup: 'Lupul de argint (wild)',
    luna: 'Luna (scatter)',
    cerb: 'Cerbul',
    bufnita: 'Bufnița',
    cristal: 'Cristalul',
    laba: 'Urma de lup',
    a: 'Asul A',
    k: 'Regele K',
  }),
};
