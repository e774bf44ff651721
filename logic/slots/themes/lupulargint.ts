import type { SlotTheme } from '../theme.ts';
import { daciiLook, silver } from './look.ts';
import { common } from './symbols.ts';

export const lupulargint: SlotTheme = {
  ...daciiLook,
  id: 'lupulargint',
  name: 'Lupul de Argint',
  colors: {
    metal: silver,
    plate: ['#0c1426', '#182a4a'],
    drum: ['#0a1226', '#5a78a4', '#070d1c'],
    glow: '#a8d0ff',
    ink: '#060a16',
  },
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
