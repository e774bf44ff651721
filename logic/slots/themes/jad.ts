import type { SlotTheme } from '../theme.ts';
import { borrowed } from './look.ts';
import { common } from './symbols.ts';

export const jad: SlotTheme = {
  ...borrowed,
  id: 'jad',
  name: 'Dragonul de Jad',
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    dragon: 'Dragonul de jad (wild)',
    cufar: 'Cufărul cu jad (scatter)',
    lanterna: 'Lampionul',
    statuie: 'Statueta de jad',
    inel: 'Brățara de jad',
    lingou: 'Lingoul de aur',
    a: 'Asul A',
    k: 'Regele K',
  }),
};
