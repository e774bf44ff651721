import type { SlotTheme } from '../theme.ts';
import { drum } from './look.ts';
import { common } from './symbols.ts';

export const zombi: SlotTheme = {
  ...drum,
  id: 'zombi',
  name: 'Rere Rudoz',
  maxLines: 9,
  maxHold: 2,
  freeSpins: { 3: 12, 4: 12, 5: 12 },
  fsMultiplier: 2,
  symbols: common({
    zombie: 'Zombi (wild)',
    grave: 'Mormânt (scatter)',
    brain: 'Creier',
    barrel: 'Butoi toxic',
    skull: 'Craniu',
    lantern: 'Felinar',
    shovel: 'Lopată',
    axe: 'Topor',
  }),
  imgVer: 2,
};
