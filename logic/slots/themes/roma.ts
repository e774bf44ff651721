import type { SlotTheme } from '../theme.ts';
import { defaultLook, gold } from './look.ts';
import { roman } from './symbols.ts';

export const roma: SlotTheme = {
  ...defaultLook,
  id: 'roma',
  name: 'Imperiul Roman',
  colors: {
    metal: gold,
    plate: ['#200a0c', '#3c1014'],
    drum: ['#3a2c24', '#d8ccb8', '#2c2018'],
    glow: '#ffc932',
    ink: '#140608',
  },
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 8, 4: 8, 5: 8 },
  fsMultiplier: 3,
  symbols: roman({
    legion: 'Legionar (wild)',
    colosseum: 'Colosseum (scatter)',
    spqr: 'Acvila SPQR',
    shield: 'Scut și săbii',
    K: 'K',
    Q: 'Q',
    J: 'J',
    T: '10',
  }),
};
