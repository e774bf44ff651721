import type { SlotTheme } from '../theme.ts';
import { copper, defaultLook } from './look.ts';
import { common } from './symbols.ts';

export const dacii: SlotTheme = {
  ...defaultLook,
  id: 'dacii',
  name: 'Comoara Dacilor',
  colors: {
    metal: copper,
    plate: ['#1c1014', '#34161a'],
    drum: ['#1c1022', '#8a5e72', '#140a18'],
    glow: '#ffb43c',
    ink: '#100810',
  },
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    decebal: 'Decebal (wild)',
    soare: 'Soarele (scatter)',
    tezaur: 'Tezaurul dacic',
    lup: 'Lupul',
    draco: 'Steagul Draco',
    cupa: 'Cupa de aur',
    bratari: 'Brățări dacice',
    sica: 'Sica',
  }),
};
