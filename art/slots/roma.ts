import type { Game } from '../relief/game.ts';

export const game: Game = {
  name: 'Imperiul Roman',
  colours: ['#2b0d10', '#8e1622', '#d9cdb8', '#ffc932', '#5b7fa6'],
  metal: 'gold',
  letters: '#9a1420',
  ribbon: '#8e1622',
  plate: { form: 'round', rim: 'gold', field: '#7a101c', pattern: 'rays' },
  card: ['legion', 'colosseum', 'shield'],
  symbols: {
    legion: {
      ribbon: 'WILD',
      plate: true,
      parts: [
        { of: '*crest', twin: true, in: '#d0182a hair', r: 30, at: [256, 100, 400] },
        { of: '*shoulders', twin: true, in: 'silver laced', r: 40 },
        { of: '*man', in: '#d89a6a, #9a4a40, #3a2a14, #1c100a', at: [256, 276, 244] },
        { of: '*helmet', in: 'gold', r: 70, at: [256, 146, 244] },
        { of: '*cap-band', in: 'gold hammered', r: 14, at: [256, 222, 268] },
        { of: '*cheek-guard', twin: true, in: 'gold hammered', r: 16 },
        { of: '*gem', in: '#e01830', at: [256, 196, 40] },
      ],
    },
    colosseum: {
      ribbon: 'SCATTER',
      parts: [
        { of: '*disc', in: '#e8641e', r: 80, at: [256, 196, 320] },
        {
          of: '@coliseum',
          on: '#4a1c10',
          in: '#e0c8a0 rock, #c8a878 rock',
          r: 16,
          at: [256, 244, 430],
        },
      ],
    },
    spqr: {
      parts: [
        { of: '@laurels', in: 'gold', r: 16, at: [256, 290, 400] },
        { of: '@eagle-emblem', on: '#5a1a10', in: 'gold', r: 24, at: [256, 188, 330] },
        { of: 'M110,350H402V446H110Z', in: '#a01420', r: 16 },
        { of: '=SPQR', in: 'gold', at: [256, 398, 250], r: 8 },
      ],
    },
    shield: {
      parts: [
        { of: '@gladius', on: 'gold', in: 'silver, gold, gold, wood', r: 20, at: [256, 256, 470] },
        {
          of: '@gladius',
          on: 'gold',
          in: 'silver, gold, gold, wood',
          r: 20,
          at: [256, 256, 470],
          flip: true,
        },
        {
          of: '@roman-shield',
          on: 'gold',
          in: '#b0182a, #e8c040, #e8c040, #e8c040, #e8c040, silver',
          r: 50,
          at: [256, 256, 360],
        },
        { of: '*disc', in: 'silver', r: 60, at: [256, 256, 70] },
      ],
    },
    K: { letter: 'K' },
    Q: { letter: 'Q', in: '#2a5aa8' },
    J: { letter: 'J', in: '#2f8a4a' },
    T: { letter: '10', in: '#7a3ab0' },
  },
  scene: [
    { sky: ['#4a6aa0', '#a8b8cc', '#ffd8a0', '#ffb070'] },
    { clouds: '#ffe0c0', y: [-60, 500] },
    { ridge: '#b87a5a', y: 660, rise: 120 },
    { part: { of: 'M1800,280H1890V1100H1800Z', in: '#e8dcc8', r: 40 } },
    {
      part: {
        of: 'M1816,290H1824V1100H1816ZM1836,290H1844V1100H1836ZM1856,290H1864V1100H1856ZM1876,290H1882V1100H1876Z',
        in: '#a89880',
        r: 4,
      },
    },
    { part: { of: 'M1786,240H1904V284H1786Z', in: '#f0e4d0', r: 14 } },
    { part: { of: 'M1790,350H1900V640L1845,600L1790,640Z', on: 'gold', in: '#a01420', r: 14 } },
    { part: { of: '@eagle-emblem', in: 'gold', at: [1845, 460, 90], r: 10 } },
    {
      part: {
        of: '@coliseum',
        on: '#5a2c18',
        in: '#e8c898 rock, #c89a68 rock',
        at: [1816, 760, 230],
        r: 12,
      },
    },
    { part: { of: 'M-40,200H48V1100H-40Z', in: '#e8dcc8', r: 40 } },
    { strew: 'petals', colour: '#d0182a', count: 50 },
    { strew: 'sparks', colour: '#ffd87a', count: 40 },
    { vignette: 0.5 },
  ],
  frame: { band: '#7a101c', border: 'laurel', stud: '@eagle-emblem', desk: '#5a0e18' },
};
