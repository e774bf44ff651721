import type { SlotTheme } from '../theme.ts';
import { daciiLook } from './look.ts';
import { common } from './symbols.ts';

export const neon: SlotTheme = {
  ...daciiLook,
  id: 'neon',
  name: 'Deva Virud 2099',
  colors: {
    metal: ['#a0f4ff', '#22c8ff', '#5a1aa8', '#ff5ad8'],
    plate: ['#0c0624', '#1a0c44'],
    drum: ['#070318', '#33207a', '#050212'],
    glow: '#22e6ff',
    ink: '#050210',
  },
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    diamant: 'Diamantul neon (wild)',
    bitcoin: 'Moneda Bitcoin (scatter)',
    masina: 'Mașina zburătoare',
    casti: 'Căștile DJ',
    jetoane: 'Jetoanele',
    zaruri: 'Zarurile',
    a: 'Asul A',
    sapte: 'Șeptarul 7',
  }),
};
