import type { SlotTheme } from '../theme.ts';
import { daciiLook, gold } from './look.ts';
import { common } from './symbols.ts';

export const alchimist: SlotTheme = {
  ...daciiLook,
  id: 'alchimist',
  name: 'Laboratorul Alchimistului',
  colors: {
    metal: gold,
    plate: ['#1c1030', '#2e1850'],
    drum: ['#1a1030', '#7a62a0', '#120a20'],
    glow: '#b06aff',
    ink: '#0c0618',
  },
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    cazan: 'Cazanul fermecat (wild)',
    carte: 'Cartea de vrăji (scatter)',
    potiune: 'Poțiunea roșie',
    cristal: 'Cristalul violet',
    mojar: 'Mojarul cu ierburi',
    rubin: 'Rubinul',
    a: 'Asul A',
    k: 'Regele K',
  }),
};
