import type { SlotTheme } from '../theme.ts';
import { daciiLook, gold } from './look.ts';
import { common } from './symbols.ts';

export const jad: SlotTheme = {
  ...daciiLook,
  id: 'jad',
  name: 'Dragonul de Jad',
  colors: {
    metal: gold,
    plate: ['#0a1c12', '#123020'],
    drum: ['#1c0a08', '#8a4a40', '#140606'],
    glow: '#ffc932',
    ink: '#04100a',
  },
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
