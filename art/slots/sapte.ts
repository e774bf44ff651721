import type { Game } from '../relief/game.ts';

const pin = (of: string, more = {}) => ({ parts: [{ of, edge: 'silver', ...more }] });

export const game: Game = {
  name: 'Zide za 7',
  colours: ['#12141a', '#8c0a14', '#e8202a', '#cfd6e0', '#ffd23c'],
  metal: 'silver',
  ribbon: '#c01420',
  plate: { form: 'round', rim: 'silver', field: '#8c0a14', pattern: 'rays' },
  symbols: {
    sapte: {
      parts: [
        { of: '@flame', in: '#ff8a10', edge: 'gold', r: 30, at: [256, 236, 430] },
        { of: '*7', edge: 'silver', in: '#e8101c', r: 26, cut: 'bevel', at: [256, 276, 340] },
      ],
    },
    bar: {
      parts: [
        { of: 'M60,160H452V352H60Z', edge: 'silver', in: '#14161e', r: 10, cut: 'bevel' },
        { of: '~BAR', edge: 'gold', in: '#e8202a', r: 12, cut: 'bevel', at: [256, 256, 320] },
      ],
    },
    struguri: pin('1f347'),
    banana: pin('@banana-bunch', {
      in: '#ffd21c, #ffd21c, #ffd21c, #e0a010, #e0a010, #5a3a10, #e0a010',
      r: 40,
    }),
    para: pin('1f350'),
    mar: pin('1f34e'),
    caisa: pin('1f351'),
    cirese: pin('1f352'),
  },
  reels: { x: 141, y: 167, wide: 1638, high: 700 },
  scene: [
    { sky: ['#c8d0dc', '#6a7484', '#2a2e38', '#8a0c16'] },
    { part: { of: 'M-20,80H1940V1100H-20Z', in: '#a01018', r: 60 } },
    { part: { of: 'M0,96H110V900H0ZM1810,96H1920V900H1810Z', in: 'silver', r: 50 } },
    { strew: 'sparks', colour: '#ffffff', count: 40 },
  ],
  frame: { band: 'silver', border: 'beads', inlay: '#e8202a', stud: '*disc', desk: '#8c0a14' },
  controls: [
    { panel: [46, 388, 72, 278], in: '#c01420', rim: 'gold', round: 16 },
    { panel: [1802, 388, 72, 278], in: '#c01420', rim: 'gold', round: 16 },
    { panel: [48, 304, 68, 68], in: '#1f4fb8', rim: 'gold', round: 34 },
    { panel: [1804, 304, 68, 68], in: '#1f4fb8', rim: 'gold', round: 34 },
    { part: { of: '~i', in: '#ffffff', r: 4, at: [82, 338, 36] } },
    { part: { of: '~i', in: '#ffffff', r: 4, at: [1838, 338, 36] } },
  ],
};
