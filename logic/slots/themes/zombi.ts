import type { SlotTheme } from '../theme.ts';
import { defaultLook } from './look.ts';
import { common } from './symbols.ts';

export const zombi: SlotTheme = {
  ...defaultLook,
  id: 'zombi',
  name: 'Rere Rudoz',
  colors: {
    metal: ['#d4d8c8', '#7d8272', '#34382e', '#aeb3a0'],
    plate: ['#101a0c', '#1e2e14'],
    drum: ['#0e1a0c', '#566a48', '#08100a'],
    glow: '#c6f03c',
    ink: '#060c06',
  },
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
