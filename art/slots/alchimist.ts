import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

export const game: Game = {
  name: 'Laboratorul Alchimistului',
  colours: ['#170d2a', '#4a2378', '#b8862e', '#ffd98a', '#e0364e'],
  metal: 'gold',
  letters: '#7a2ad0',
  ribbon: '#5a1f9a',
  plate: { form: 'hexagon', rim: 'gold', field: '#3a1470', pattern: 'rays' },
  card: ['cazan', 'potiune', 'carte'],
  symbols: {
    cazan: {
      ribbon: 'WILD',
      parts: [
        { of: '@cauldron', in: 'iron hammered, #7ae83a, gold', r: 60 },
        { of: 'M106,112A150,46 0 1 1 406,112A150,46 0 1 1 106,112Z', in: '#58d82a', r: 26 },
        { of: '*pearl', in: '#58d82a', at: [190, 96, 66] },
        { of: '*pearl', at: [270, 70, 54] },
        ...many({ of: '*disc', in: '#7af04a', r: 60 }, 40, '330,92 232,40 300,26'),
        { of: '*disc', in: '#7af04a', at: [200, 104, 74], r: 60 },
        { of: '*gem', in: '#a04af0', at: [256, 262, 92] },
      ],
    },
    carte: {
      ribbon: 'SCATTER',
      parts: [
        {
          of: '@spell-book',
          on: '#7a2ad0',
          in: '#f8ead0, #f8ead0, gold, #ffd23c, gold, #e8d0a0, #ffd23c, gold, #e8d0a0, gold, #ffd23c, #ffd23c, gold',
          r: 12,
        },
        { of: '*gem', in: '#e0364e', at: [176, 282, 66] },
      ],
    },
    potiune: {
      parts: [
        { of: '*flask', in: '#b8d8f0', r: 50 },
        { of: '*flask-liquid', in: '#e8142e', r: 60 },
        { of: '*flask-cork', in: 'wood', r: 14 },
        { of: '*flask-lip', in: 'gold', r: 14 },
        ...many({ of: '*pearl', in: '#ff7a7a' }, 26, '220,340 300,372 250,400'),
        { of: '*gleam', at: [200, 320, 150] },
      ],
    },
    cristal: {
      parts: [{ of: '@crystal-growth', in: '#a83af8', r: 24, cut: 'bevel' }],
    },
    mojar: {
      parts: [
        { of: '1f33f', at: [190, 130, 230] },
        { of: '@pestle-mortar', in: 'bronze, silver, #4a9a2a, #4a9a2a', r: 50 },
        {
          of: 'M70,300C160,330 352,330 442,300L438,328C352,360 160,360 74,328Z',
          in: 'gold',
          r: 10,
        },
        { of: '1f33f', at: [150, 190, 130], turn: -30 },
      ],
    },
    rubin: {
      parts: [
        { of: '*ring', in: 'gold', r: 30, at: [256, 256, 430] },
        { of: '*gem', in: '#f0143c', at: [256, 256, 330] },
        ...many({ of: '*gem', in: '#a83af8' }, 54, '256,66 446,256 256,446 66,256'),
      ],
    },
    a: { letter: 'A' },
    k: { letter: 'K', in: '#1a8a6a' },
  },
  scene: [
    { sky: ['#170d2a', '#2a1650', '#3a1c5a'] },
    { part: { of: 'M-20,-20H1940V1100H-20Z', in: '#4a3468 blocks', r: 20 } },
    { glow: '#ff9a3a', at: [1820, 470, 460] },
    { glow: '#8a3af0', at: [60, 500, 500] },
    { part: { of: 'M1720,330H1940V352H1720ZM1720,590H1940V612H1720Z', in: 'wood', r: 9 } },
    {
      part: {
        of: '@bookshelf',
        in: '#a8243a, #1f6a5a, #7a2ad0, gold, wood',
        at: [1850, 262, 136],
        r: 9,
      },
    },
    {
      part: {
        of: '@round-bottom-flask',
        in: '#22c8a8, #b8d8f0, wood',
        at: [1770, 520, 140],
        r: 20,
      },
    },
    { part: { of: '@bubbling-flask', in: '#e0364e, #b8d8f0', at: [1870, 514, 150], r: 14 } },
    {
      part: {
        of: '@candles',
        in: 'bronze, #f8e8c0, #f8e8c0, #f8e8c0, #f8e8c0, #f8e8c0, #ffb42e',
        at: [1830, 730, 190],
        r: 16,
      },
    },
    { part: { of: '@candle-holder', in: 'bronze, #f8e8c0, #ffb42e', at: [30, 720, 150], r: 14 } },
    { glow: '#ffb43a', at: [1830, 670, 220] },
    { strew: 'sparks', colour: '#ffc95a', count: 90 },
    { vignette: 0.6 },
  ],
  frame: { band: '#3a1a68', border: 'runes', stud: '*gem', desk: '#2c1650' },
};
