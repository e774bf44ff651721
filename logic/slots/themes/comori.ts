import type { SlotTheme } from '../theme.ts';
import { daciiLook, gold } from './look.ts';
import { farm } from './symbols.ts';

export const comori: SlotTheme = {
  ...daciiLook,
  id: 'comori',
  name: 'Zidivuru Razavezi',
  colors: {
    metal: gold,
    plate: ['#2a0c0a', '#4a1612'],
    drum: ['#8a6a48', '#f4e6cc', '#6a4a2c'],
    glow: '#ffc932',
    ink: '#1a0806',
  },
  maxLines: 25,
  maxHold: 0,
  freeSpins: { 3: 8, 4: 12, 5: 15 },
  fsProgressive: true,
  fsMaxMult: 5,
  wildReels: [1, 2, 3],
  expandWild: [1, 2, 3],
  jackpots: { 5: ['MINI', 10], 6: ['MINOR', 25] },
  symbols: farm({
    coroana: 'Coroana (wild)',
    castel: 'Castelul (bonus)',
    moneda: 'Moneda de aur (jackpot)',
    tuica: 'Ulciorul cu țuică',
    cocos: 'Cocoșul',
    bucium: 'Buciumul',
    potcoava: 'Potcoava norocoasă',
    clopotel: 'Clopoțelul',
    floaredecolt: 'Floarea de colț',
    motiv: 'Motivul popular',
  }),
  imgVer: 2,
  curve: 0.42,
  drum: { persp: 900, tilt: 1 },
  geom: { RX: 146, RW: 312, RG: 16.8, RY: 122, CH: 244 },
};
