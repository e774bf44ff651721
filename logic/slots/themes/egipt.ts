import type { SlotTheme } from '../theme.ts';
import { drum } from './look.ts';
import { common } from './symbols.ts';

export const egipt: SlotTheme = {
  ...drum,
  id: 'egipt',
  name: 'Comorile Egiptului',
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    cleo: 'Cleopatra (wild)',
    eye: 'Ochiul lui Horus (scatter)',
    pharaoh: 'Faraon',
    anubis: 'Anubis',
    sphinx: 'Sfinx',
    pyramid: 'Piramidă',
    scarab: 'Scarabeu',
    ankh: 'Ankh',
  }),
};
