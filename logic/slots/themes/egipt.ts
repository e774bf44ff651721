import type { SlotTheme } from '../theme.ts';
import { defaultLook, gold } from './look.ts';
import { common } from './symbols.ts';

export const egipt: SlotTheme = {
  ...defaultLook,
  id: 'egipt',
  name: 'Comorile Egiptului',
  colors: {
    metal: gold,
    plate: ['#0c1230', '#141e4a'],
    drum: ['#1a1408', '#b0946a', '#140e08'],
    glow: '#ffc932',
    ink: '#080a1c',
  },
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
