import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

export const game: Game = {
  name: 'Castelul Vampirului',
  colours: ['#0d0410', '#2d1450', '#7c0a16', '#d8321f', '#c9d0de'],
  metal: 'silver',
  ribbon: '#7c0a16',
  plate: { form: 'arch', rim: 'iron', field: '#3a0a20', pattern: 'grid' },
  card: ['dracula', 'bat', 'book'],
  symbols: {
    dracula: {
      ribbon: 'WILD',
      plate: true,
      parts: [
        { of: '*collar', twin: true, in: '#1a1020', r: 24 },
        { of: '*collar-lining', twin: true, in: '#c01020', r: 20 },
        { of: '*ear', twin: true, in: '#c8bccc', r: 14, at: [256, 246, 232] },
        { of: '*man', in: '#dcd2de, #a0182a, #c01020, #0a0610', at: [256, 270, 250] },
        { of: '*hair-slick', in: 'hair', r: 34, at: [256, 172, 196] },
        { of: 'M236,350L246,350L241,372ZM266,350L276,350L271,372Z', in: '#ffffff', r: 4 },
      ],
    },
    castle: {
      ribbon: 'SCATTER',
      parts: [
        { of: '1f315', in: '#e8301c', at: [256, 190, 370] },
        { of: '1f3f0', in: '#4a2f6a', share: 0.75, at: [256, 258, 330] },
        { of: '@bat', in: '#1a0c20', at: [120, 90, 110], r: 8 },
        { of: '@bat', in: '#1a0c20', at: [396, 110, 84], r: 8, turn: 14 },
      ],
    },
    vampiress: {
      plate: true,
      parts: [
        { of: '*hair-long', twin: true, in: '#8a0c1c hair', r: 54 },
        { of: '*neck', in: '#dccfdc', r: 40 },
        { of: '*lapel', twin: true, on: 'silver', in: '#2a1038', r: 22 },
        { of: '*woman', in: '#f0e4ec, #c00a1c, #8a1a2a, #2a0810', at: [256, 268, 260] },
        { of: '*hair-sides', twin: true, in: '#b01424 hair', r: 24 },
        { of: 'M238,354L247,354L243,374ZM266,354L275,354L270,374Z', in: '#ffffff', r: 4 },
        { of: '*gem', in: '#e01830', at: [256, 430, 50] },
      ],
    },
    bat: {
      parts: [
        { of: '1f315', in: '#e8301c', at: [256, 240, 360] },
        { of: '@bat', on: '#6a2a9a', in: '#3a1a5a', r: 30, at: [256, 262, 470] },
        ...many({ of: '*eye', in: '#ffd23c' }, 22, '242,208 270,208'),
      ],
    },
    book: {
      parts: [
        { of: '*book-cover', in: '#a01020', r: 20 },
        { of: '*book-pages', in: '#f0e4c8', r: 8 },
        { of: 'M96,40H132V472H96Z', in: '#6a0a16', r: 12 },
        { of: 'M424,40V120L344,40ZM424,438V352L338,438Z', in: 'gold', r: 10 },
        { of: '*cross', in: 'gold', r: 16, at: [276, 240, 260] },
        { of: '*gem', in: '#18a8e0', at: [276, 196, 46] },
      ],
    },
    water: {
      parts: [
        { of: '*flask', in: '#c8e0f4', r: 50 },
        { of: '*flask-liquid', in: '#1f8ae8', r: 60 },
        { of: '*flask-cork', in: 'wood', r: 14 },
        { of: '*flask-lip', in: 'silver', r: 14 },
        { of: '*cross', in: 'gold', r: 14, at: [256, 346, 170] },
        { of: '*gleam', at: [196, 316, 140] },
      ],
    },
    garlic: { parts: [{ of: '@garlic', on: '#a8907a', in: '#f4ecdc, #c8a878', r: 60 }] },
    stake: {
      parts: [
        { of: '*stake', in: 'wood', r: 34, at: [270, 250, 430], turn: 42 },
        { of: '*stake', in: 'wood', r: 34, at: [242, 250, 430], turn: -42 },
        {
          of: 'M196,196L316,300L296,326L176,222ZM316,196L196,300L216,326L336,222Z',
          in: '#d8b878 twist',
          r: 10,
        },
      ],
    },
  },
  scene: [
    { sky: ['#0d0410', '#2d1040', '#6a1430', '#c83a24'] },
    { glow: '#ff3a20', at: [1790, 260, 420] },
    { part: { of: '1f315', in: '#e8301c', at: [1790, 250, 190] } },
    { clouds: '#5a2040', y: [120, 560] },
    { ridge: '#2a1030', y: 700, rise: 200 },
    { part: { of: '1f3f0', in: '#3a2450', share: 0.9, at: [1800, 590, 260] } },
    { part: { of: '@bat', in: '#140818', at: [1750, 350, 90], r: 6 } },
    { part: { of: '@bat', in: '#140818', at: [1872, 420, 60], r: 6 } },
    { part: { of: '@dead-wood', in: '#1a0c1c', at: [1860, 740, 300], r: 8 } },
    { part: { of: '@dead-wood', in: '#1a0c1c', at: [10, 660, 420], r: 8, flip: true } },
    { ridge: '#120818', y: 860, rise: 60 },
    { part: { of: '@tombstone', in: '#5a5468', at: [1750, 840, 110], r: 16 } },
    { strew: 'sparks', colour: '#ff7a4a', count: 70 },
    { vignette: 0.6 },
  ],
  frame: { band: '#3a0c20', border: 'thorns', stud: '@bat', desk: '#2c0c24' },
};
