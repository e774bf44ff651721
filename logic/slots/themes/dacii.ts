import type { SlotTheme } from '../theme.ts';
import { drum } from './look.ts';
import { common } from './symbols.ts';

export const dacii: SlotTheme = {
  ...drum,
  id: 'dacii',
  name: 'Comoara Dacilor',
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
