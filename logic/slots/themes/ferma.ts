import type { SlotTheme } from '../theme.ts';
import { daciiLook, gold } from './look.ts';
import { farm } from './symbols.ts';

export const ferma: SlotTheme = {
  ...daciiLook,
  id: 'ferma',
  name: 'Ferma Norocoasă',
  colors: {
    metal: gold,
    plate: ['#2a1608', '#4a2a12'],
    drum: ['#1c5a8a', '#bfe2f4', '#2a5a1c'],
    glow: '#ffd23c',
    ink: '#1a0e06',
  },
  maxLines: 25,
  maxHold: 0,
  freeSpins: { 3: 8, 4: 12, 5: 15 },
  fsProgressive: true,
  fsMaxMult: 5,
  wildReels: [1, 2, 3],
  expandWild: [1, 2, 3],
  jackpots: { 5: ['MINI', 10], 6: ['MINOR', 25], 7: ['MAJOR', 100], 8: ['GRAND', 500] },
  symbols: farm({
    vaca: 'Vaca norocoasă (wild)',
    stea: 'Steaua recoltei (bonus)',
    cos: 'Coșul cu ouă (jackpot)',
    tractor: 'Tractorul',
    cocos: 'Cocoșul',
    porc: 'Purcelul',
    potcoava: 'Potcoava de aur',
    mar: 'Mărul',
    floare: 'Floarea-soarelui',
    porumb: 'Porumbul',
  }),
};
