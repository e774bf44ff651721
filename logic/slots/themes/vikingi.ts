import type { SlotTheme } from '../theme.ts';
import { daciiLook, silver } from './look.ts';
import { common } from './symbols.ts';

export const vikingi: SlotTheme = {
  ...daciiLook,
  id: 'vikingi',
  name: 'Legenda Vikingilor',
  colors: {
    metal: silver,
    plate: ['#0c1826', '#163048'],
    drum: ['#0a1626', '#4a6a88', '#08101c'],
    glow: '#7ad8ff',
    ink: '#060e18',
  },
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
