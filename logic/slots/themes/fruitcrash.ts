import type { SlotTheme } from '../theme.ts';
import { gold } from './look.ts';
import { symbol } from './symbols.ts';

export const fruitcrash: SlotTheme = {
  id: 'fruitcrash',
  name: 'Rodavar Erudu Vozud',
  colors: {
    metal: gold,
    plate: ['#0c2c48', '#1a4a74'],
    drum: ['#cfeaf8', '#ffffff', '#a8d0e8'],
    glow: '#ffd23c',
    ink: '#0a2036',
  },
  crash: { cols: 5, rows: 5, mults: [1, 2, 3, 5] },
  symbols: [
    symbol('sapte', '7 roșu', 4, [0, 25, 120, 1000]),
    symbol('diamant', 'Diamantul', 5, [0, 14, 60, 500]),
    symbol('bar', 'BAR', 6, [0, 7, 25, 200]),
    symbol('clopot', 'Clopoțelul', 7, [0, 4, 14, 100]),
    symbol('struguri', 'Strugurii', 8, [0, 2.6, 8, 50]),
    symbol('pepene', 'Pepenele', 9, [0, 1.4, 5, 25]),
    symbol('portocala', 'Portocala', 10, [0, 1, 4, 15]),
    symbol('pruna', 'Pruna', 11, [0, 0.8, 3, 10]),
    symbol('cirese', 'Cireșele', 12, [0, 0.6, 1.6, 5]),
    symbol('lamaie', 'Lămâia', 12, [0, 0.6, 1.6, 5]),
  ],
  img: 'assets/img/',
  imgVer: 1,
  snd: '../dacii/assets/snd/',
};
