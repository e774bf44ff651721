import type { SlotTheme } from '../theme.ts';
import { borrowed } from './look.ts';
import { common } from './symbols.ts';

export const neon: SlotTheme = {
  ...borrowed,
  id: 'neon',
  name: 'Deva Virud 2099',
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
