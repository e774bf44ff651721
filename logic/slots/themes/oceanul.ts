import type { SlotTheme } from '../theme.ts';
import { daciiLook, gold } from './look.ts';
import { common } from './symbols.ts';

export const oceanul: SlotTheme = {
  ...daciiLook,
  id: 'oceanul',
  name: 'Comorile Oceanului',
  colors: {
    metal: gold,
    plate: ['#041a2c', '#082e48'],
    drum: ['#07183a', '#3a6ea6', '#050f28'],
    glow: '#3ae0f0',
    ink: '#021020',
  },
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    cufar: 'Cufărul cu comori (wild)',
    perla: 'Perla (scatter)',
    coroana: 'Coroana',
    delfin: 'Delfinul',
    diamant: 'Diamantul',
    calut: 'Călușul de mare',
    a: 'Asul A',
    k: 'Regele K',
  }),
};
