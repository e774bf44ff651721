import type { Game } from '../relief/game.ts';
import { type Figure, many } from '../relief/symbol.ts';

/** Returns the parts of a symbol with a flame behind the fruit. */
const burning = (...fruit: Figure[]): Figure[] => [
  { of: '@flame', in: '#ffa01c', r: 40, at: [256, 226, 440] },
  ...fruit.map(part => ({ at: [256, 300, 372] as [number, number, number], ...part })),
];

export const game: Game = {
  name: 'Zarodi zo Ver 2',
  colours: ['#190503', '#6b1205', '#e84400', '#ffb52e', '#ffe9a0'],
  metal: 'gold',
  ribbon: '#a02008',
  plate: { form: 'round', rim: 'bronze', field: '#6b1205', pattern: 'rays' },
  card: ['pasare', 'rodie', 'zmeura'],
  symbols: {
    pasare: {
      ribbon: 'WILD',
      parts: [
        { of: '@flame', in: '#c82808', r: 40, at: [256, 190, 400] },
        { of: '@fire-dash', on: '#8a1a04', in: '#ffb01c', r: 30, at: [250, 214, 400] },
        { of: '*eye', in: '#e01830', at: [376, 190, 30] },
      ],
    },
    coroana: {
      ribbon: 'BONUS',
      parts: [
        { of: '@flame', in: '#e83a08', r: 40, at: [256, 170, 380] },
        { of: '*crown-lining', in: '#8a0c18', r: 60, at: [256, 216, 250] },
        { of: '*crown', twin: true, in: 'gold', r: 40, at: [256, 216, 360] },
        { of: '*crown-band', in: 'gold', at: [256, 330, 290] },
        ...many({ of: '*gem', in: '#ff3a1c' }, 46, '256,330 180,322 332,322'),
        ...many({ of: '*pearl', in: '#ffb52e' }, 42, '84,122 176,92 336,92 428,122'),
      ],
    },
    rodie: {
      parts: [
        {
          of: 'M256,110C390,110 470,190 470,300C470,410 380,476 256,476C132,476 42,410 42,300C42,190 122,110 256,110Z',
          in: '#d0142a',
          r: 130,
        },
        {
          of: 'M200,130L176,40L220,70L256,24L292,70L336,40L312,130C280,146 232,146 200,130Z',
          in: '#e8482a',
          r: 30,
        },
        {
          of: 'M150,230C220,170 340,190 372,250C390,330 330,410 250,404C170,396 120,310 150,230Z',
          in: '#ffdc9a',
          r: 20,
        },
        ...many(
          { of: '*gem', in: '#f0102c' },
          66,
          '192,250 252,232 314,244 170,304 228,290 288,290 344,296 200,352 260,346 318,344 244,388',
        ),
      ],
    },
    fruct: { parts: burning({ of: '1f350', in: 'gold', share: 1 }) },
    floare: { parts: burning({ of: '1f33a', in: '#e0281c', share: 0.9, at: [256, 292, 390] }) },
    mar: {
      parts: burning(
        { of: '1f34e', in: '#7a1008', share: 1 },
        {
          of: 'M170,250L210,290L196,330L240,350L230,400L246,400L256,344L214,322L228,286L186,240ZM330,250L300,290L322,320L296,360L308,364L336,320L316,292L342,256Z',
          in: '#ffc83a',
          r: 6,
          at: undefined,
        },
      ),
    },
    pruna: { parts: burning({ of: '1f351', in: '#8a2ac8', share: 1 }) },
    zmeura: {
      parts: burning({
        of: '@raspberry',
        on: '#5a0410',
        in: '#4a9a1c, #f01c3c',
        r: 30,
        at: [256, 296, 376],
      }),
    },
    portocala: { parts: burning({ of: '1f34a', in: '#ff7a10', share: 0.8 }) },
  },
  extras: {
    chest: {
      parts: [
        {
          of: '@chest',
          on: 'gold',
          in: '#8a1408, #8a1408, gold, gold, gold, gold, #8a1408, #8a1408, gold',
          r: 22,
        },
        { of: '*gem', in: '#ff5a1c', at: [256, 170, 70] },
      ],
    },
    chest_open: {
      parts: [
        { of: '@flame', in: '#ffa01c', r: 34, at: [230, 130, 260] },
        {
          of: '@open-treasure-chest',
          on: 'gold',
          in: '#8a1408, #5a0c04, gold coins, #8a1408, #8a1408, gold, #8a1408, #ff5a1c, gold, #8a1408',
          r: 11,
        },
      ],
    },
  },
  reels: { x: 257, y: 269, wide: 1410, high: 573 },
  scene: [
    { sky: ['#140302', '#4a0c04', '#a82808', '#ff7a1c'] },
    { clouds: '#8a2a10', y: [-80, 520] },
    { part: { of: 'M1560,900L1760,330L1800,360L1850,330L2080,900Z', in: '#5a2018 rock', r: 60 } },
    {
      part: {
        of: 'M1770,345L1800,362L1842,345L1830,440L1850,560L1822,700L1840,880L1786,880L1800,700L1776,560L1790,440Z',
        in: '#ff8a1c',
        r: 16,
      },
    },
    { glow: '#ff5a10', at: [1806, 330, 260] },
    { glow: '#ff6a10', at: [1810, 800, 360] },
    { glow: '#ff6a10', at: [100, 800, 420] },
    { part: { of: '@dead-wood', in: '#3a140c', at: [90, 560, 520], r: 14 } },
    { garland: '1f34a', along: '20,400 60,330 150,360 190,430', size: 70 },
    { part: { of: '@dead-wood', in: '#3a140c', at: [1880, 700, 330], r: 12, flip: true } },
    { garland: '1f34e', along: '1800,600 1860,570 1910,600', size: 60 },
    { part: { of: '@flame', in: '#ff6a10', at: [60, 850, 200], r: 30 } },
    { part: { of: '@flame', in: '#ffa01c', at: [180, 870, 130], r: 24, flip: true } },
    { part: { of: '@flame', in: '#ff6a10', at: [1760, 860, 170], r: 30 } },
    { strew: 'sparks', colour: '#ff8a1c', count: 140 },
    { vignette: 0.45 },
  ],
  frame: {
    band: '#4a0c04',
    border: 'flames',
    inlay: '#ffa01c',
    glow: '#ff6a10',
    stud: '@flame',
    desk: '#4a0e06',
  },
  controls: [
    { panel: [560, 100, 800, 66], in: '#5a1006', rim: 'gold', round: 33 },
    { words: 'ZARODI ZO VER 2', at: [960, 134], high: 50, in: 'gold' },
  ],
};
