import type { SlotTheme } from '../theme.ts';
import { borrowed } from './look.ts';
import { common } from './symbols.ts';

export const vikingi: SlotTheme = {
  ...borrowed,
  id: 'vikingi',
  name: 'Legenda Vikingilor',
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    ciocan: 'Ciocanul lui Thor (wild)',
    runa: 'Runa (scatter)',
    corabie: 'Corabia',
    lup: 'Lupul',
    coif: 'Coiful',
    topor: 'Toporul',
    a: 'Asul A',
    k: 'Regele K',
  }),
};
