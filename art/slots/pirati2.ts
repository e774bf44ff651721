import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

const chest = 'wood, wood, gold coins, wood, wood, silver, wood, #1fa0a0, gold, wood, wood, gold';
const coins = '186,168 232,162 158,186 210,184 258,190 306,196 136,204 182,206 232,210 280,212';

export const game: Game = {
  name: 'Legendele Piraților',
  colours: ['#070d1a', '#1c3a4a', '#4f8f86', '#c9d6d0', '#ffb347'],
  metal: 'silver',
  ribbon: '#1c5a60',
  plate: { form: 'arch', rim: 'iron', field: '#16404a', pattern: 'rays' },
  card: ['skull', 'ship', 'map'],
  symbols: {
    skull: {
      ribbon: 'WILD',
      parts: [
        {
          of: '@crossed-sabres',
          on: 'gold',
          in: 'silver, silver, gold, #1c5a60, #1c5a60',
          r: 16,
          at: [256, 212, 410],
        },
        { of: '1f480', in: '#d8e0c8', at: [256, 204, 290], share: 0.5 },
        ...many({ of: '*disc', in: '#3af0c8', r: 60 }, 40, '202,204 310,204'),
        { of: '*bandana', twin: true, in: '#b8201c', r: 30, at: [256, 112, 300] },
        { of: '*bandana-knot', in: '#a01814', r: 20, at: [430, 180, 110] },
      ],
    },
    chest: {
      ribbon: 'SCATTER',
      parts: [
        { of: '@open-treasure-chest', on: 'gold', in: chest, r: 11 },
        ...many({ of: '*coin', in: 'gold' }, 62, coins),
        { of: '*gem', in: '#1fd0b0', at: [176, 170, 56] },
        { of: '*pearl', at: [236, 184, 40] },
      ],
    },
    captain: {
      plate: true,
      parts: [
        { of: '*hair-long', twin: true, in: '#b8c4c0 hair', r: 40 },
        { of: '*shoulders', twin: true, in: '#1c3a5a', r: 40 },
        { of: '*man', in: '#d0a07a, #8a4a44, #2a7a8a, #a8b0ac', at: [256, 280, 244] },
        { of: '*beard', in: '#c8d0cc hair', r: 34 },
        { of: '*moustache', twin: true, in: '#e4eae6 hair', r: 10 },
        { of: '*pirate-brim', twin: true, in: '#1c3a5a', r: 40, at: [256, 130, 420] },
        { of: '*pirate-edge', twin: true, in: 'gold', r: 8, at: [256, 180, 424] },
        { of: '@anchor', in: 'gold', r: 10, at: [256, 112, 84], turn: 45 },
      ],
    },
    lady: {
      plate: true,
      parts: [
        { of: '*hair-long', twin: true, in: '#8a2410 hair', r: 54 },
        { of: '*neck', in: '#e8b890', r: 40 },
        { of: '*lapel', twin: true, on: 'gold', in: '#1c6a70', r: 22 },
        { of: '*woman', in: '#f0c8a0, #c0202a, #1a7a5a, #4a1a0c', at: [256, 268, 260] },
        { of: '*hair-sides', twin: true, in: '#a8301a hair', r: 24 },
        { of: '*bandana', twin: true, in: '#c8201c', r: 30, at: [256, 138, 264] },
        { of: '*bandana-knot', in: '#a81814', r: 20, at: [420, 226, 104] },
        ...many({ of: '*pearl', in: 'gold' }, 26, '146,330 366,330'),
      ],
    },
    ship: {
      parts: [
        { of: '@caravel', on: 'gold', in: 'wood, #dfe8d8, #dfe8d8, #dfe8d8, #b8201c', r: 26 },
      ],
    },
    parrot: {
      parts: [
        { of: '*parrot-body', in: '#f0a820 scales', r: 50, flip: true, at: [327, 287, 394] },
        { of: '*parrot-wing', in: '#1f9a5a scales', r: 24, flip: true, at: [338, 366, 236] },
        {
          of: '@parrot-head',
          without: 0,
          on: '#0c0a14',
          in: '#2a2430, #1f9a5a, #4a4450',
          flip: true,
          r: 40,
        },
        { of: '*eye', in: '#f0e0a0', at: [281, 176, 70] },
      ],
    },
    cannon: {
      parts: [
        { of: '@cannon', on: '#0c0a14', in: 'iron hammered, wood', r: 40 },
        ...many({ of: '*disc', in: 'iron', r: 60 }, 84, '350,414 436,414 394,344'),
      ],
    },
    wheel: { parts: [{ of: '@ship-wheel', on: 'gold', in: 'wood', r: 18 }] },
    rum: {
      parts: [
        {
          of: 'M212,40H300V150C300,190 376,196 376,270V440C376,468 360,480 336,480H176C152,480 136,468 136,440V270C136,196 212,190 212,150Z',
          in: '#2a7a4a',
          r: 50,
        },
        { of: 'M216,14H296V52H216Z', in: 'wood', r: 14 },
        { of: 'M140,270H372V420H140Z', in: '#e8d8a8', r: 6 },
        { of: '@skull-crossed-bones', in: '#2a1a14', r: 8, at: [256, 344, 120] },
        { of: '*gleam', at: [190, 200, 110] },
      ],
    },
    map: {
      parts: [{ of: '@treasure-map', on: '#8a1a14', in: '#e0c080', r: 14 }],
    },
  },
  scene: [
    { sky: ['#050a16', '#0e2636', '#2a5a64', '#7aa898'] },
    { strew: 'sparks', colour: '#d8f0ff', count: 90 },
    { glow: '#cfe8d8', at: [1740, 210, 330] },
    { part: { of: '1f315', in: 'pearl', at: [1750, 210, 130] } },
    { clouds: '#3a6a70', y: [140, 560] },
    { ridge: '#1c4450', y: 700, rise: 30 },
    { cliff: '#4a6a6a rock', side: 'right', wide: 230, top: 300 },
    { part: { of: '@skull-crossed-bones', in: '#7a9a90 rock', at: [1826, 480, 10], r: 20 } },
    {
      part: { of: '1f480', in: '#8aa89a', at: [1830, 500, 170], share: 1 },
      haze: ['#1c3a4a', 0.2],
    },
    { glow: '#3af0c0', at: [1830, 500, 130] },
    { cliff: '#2a4a50 rock', side: 'left', wide: 100, top: 360 },
    { part: { of: '@galleon', in: '#14242c', at: [1770, 740, 190], r: 8 } },
    {
      part: {
        of: '@old-lantern',
        on: 'gold',
        in: 'iron, iron, iron, #ffb347, #ffb347',
        at: [36, 700, 110],
        r: 8,
      },
    },
    { glow: '#ffb347', at: [36, 700, 160] },
    { strew: 'sparks', colour: '#7af0d0', count: 50 },
    { vignette: 0.5 },
  ],
  frame: { band: '#173844', border: 'chain', stud: '1f480', desk: '#12303a' },
};
