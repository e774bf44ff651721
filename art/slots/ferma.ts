import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

export const game: Game = {
  name: 'Ferma Norocoasă',
  colours: ['#1c3a14', '#6fbf3a', '#58b4ec', '#ffd23c', '#d8402c'],
  metal: 'gold',
  ribbon: '#c8382a',
  plate: { form: 'round', rim: 'wood', field: '#58b4ec', pattern: 'rays' },
  card: ['vaca', 'cocos', 'tractor'],
  symbols: {
    vaca: {
      ribbon: 'WILD',
      parts: [
        { of: '*cow-horn', twin: true, in: '#e8d8b0', r: 20 },
        { of: '*cow-ear', twin: true, in: '#4a2c1c', r: 20 },
        { of: '*cow-ear-inner', twin: true, in: '#f0a8a0', r: 12 },
        { of: '*cow-head', in: '#fff8ec', r: 80 },
        { of: '*cow-patch', in: '#4a2c1c', r: 40 },
        ...many({ of: '*eye', in: '#5a2a10' }, 56, '200,196 312,196'),
        { of: '*cow-muzzle', in: '#f4a8a0', r: 60 },
        { of: '*cow-nostril', twin: true, in: '#7a2a30', r: 10 },
        { of: '1f33c', at: [332, 84, 96] },
      ],
    },
    stea: {
      ribbon: 'BONUS',
      parts: [
        { of: '1f33e', at: [120, 250, 280], turn: -24 },
        { of: '1f33e', at: [392, 250, 280], turn: 24, flip: true },
        { of: '*star', in: 'gold', r: 50, at: [256, 200, 360] },
      ],
    },
    cos: {
      parts: [
        {
          of: 'M86,250C86,20 426,20 426,250L392,250C392,70 120,70 120,250Z',
          in: '#b87a34 twist',
          r: 16,
        },
        ...many({ of: '1f95a', in: 'gold' }, 130, '150,220 256,196 362,220 204,236 310,236'),
        {
          of: 'M60,250H452L404,452C396,476 380,480 360,480H152C132,480 116,476 108,452Z',
          in: '#c88a44 woven',
          r: 50,
        },
        {
          of: 'M44,238H468C480,238 480,280 468,280H44C32,280 32,238 44,238Z',
          in: '#b87a34 twist',
          r: 18,
        },
      ],
    },
    tractor: {
      parts: [
        {
          of: '@farm-tractor',
          on: '#5a140c',
          in: '#2a2430, #e03a1c, #ffc932, #2a2430, #8ad8f8, #c8281a, #e03a1c, #e03a1c, #8ad8f8, #c8281a, #ffc932, iron, iron',
          r: 30,
        },
      ],
    },
    cocos: {
      parts: [
        {
          of: '@rooster',
          on: '#3a140a',
          in: '#a83a14 hair, #f0a020 hair, #f0b030, #e01828, #e01828',
          r: 34,
        },
        { of: '*eye', in: '#3a1a0a', at: [380, 118, 34] },
      ],
    },
    porc: {
      parts: [
        { of: '*pig-ear', twin: true, in: '#f088a0', r: 24 },
        { of: '*pig-ear-inner', twin: true, in: '#d85a7a', r: 14 },
        { of: '*pig-head', in: '#f8a0b4', r: 120 },
        ...many({ of: '*eye', in: '#4a2014' }, 58, '172,212 340,212'),
        { of: '*pig-snout', in: '#f0788f', r: 44 },
        { of: '*pig-nostril', twin: true, in: '#8a2440', r: 10 },
        { of: '*pig-mouth', twin: true, in: '#9a2c48', r: 6 },
      ],
    },
    potcoava: {
      parts: [
        { of: '@horseshoe', on: '#7a3a08', in: 'gold', r: 26 },
        { of: '1f340', at: [256, 380, 150] },
      ],
    },
    mar: { parts: [{ of: '1f34e' }] },
    floare: { parts: [{ of: '1f33b' }] },
    porumb: { parts: [{ of: '1f33d' }] },
  },
  scene: [
    { sky: ['#3aa0f0', '#8ad0f8', '#e0f4e0'] },
    { glow: '#fff4b0', at: [1560, -60, 700] },
    { clouds: '#ffffff', y: [-80, 420] },
    { ridge: '#7ac05a', y: 620, rise: 120 },
    {
      part: {
        of: '@windmill',
        on: '#7a3a20',
        in: '#f4e8d0, #c8382a, #fff4dc, #fff4dc, #fff4dc, #fff4dc',
        at: [1760, 420, 250],
        r: 14,
      },
    },
    { ridge: '#5aa83a', y: 720, rise: 80 },
    {
      part: {
        of: '@barn',
        on: '#ffffff',
        in: '#c02a1c, #8a1c14, #c02a1c',
        at: [1830, 640, 250],
        r: 14,
      },
    },
    { ridge: '#4a9a2c', y: 850, rise: 40 },
    {
      part: {
        of: 'M1690,770H1940V790H1690ZM1690,820H1940V840H1690ZM1716,740L1730,724L1744,740V900H1716ZM1800,740L1814,724L1828,740V900H1800ZM1884,740L1898,724L1912,740V900H1884Z',
        in: '#f4ecdc',
        r: 9,
      },
    },
    { part: { of: '1f333', at: [6, 590, 300] } },
    { garland: '1f33b', along: '1720,862 1900,866', size: 100 },
    { garland: '1f33b', along: '10,800 40,870', size: 100 },
    { strew: 'petals', colour: '#ffffff', count: 30 },
    { vignette: 0.3 },
  ],
  frame: { band: 'wood', border: 'leaves', inlay: '#6fc03a', stud: '1f33b', desk: '#7a4a20' },
};
