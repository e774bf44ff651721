import type { Game } from '../relief/game.ts';

// Materials for each piece of an icon, in the order that relief/pieces.ts shows.
const helmet = 'iron, iron, #e8dcc0, #e8dcc0, #1f6ab0';
const axe = 'silver, silver, iron hammered, iron hammered, gold, wood, gold';

export const game: Game = {
  name: 'Legenda Vikingilor',
  colours: ['#0b1a2c', '#2a5c86', '#98cdee', '#e8f4ff', '#e0a83c'],
  metal: 'silver',
  letters: '#1f6ab0',
  ribbon: '#1f4f86',
  plate: { form: 'round', rim: 'iron', field: '#1f4f7a', pattern: 'rays' },
  card: ['corabie', 'ciocan', 'coif'],
  symbols: {
    ciocan: {
      ribbon: 'WILD',
      parts: [
        { of: '@thor-hammer', on: 'gold', in: 'silver hammered, gold, gold, gold, wood', r: 24 },
      ],
    },
    runa: {
      ribbon: 'SCATTER',
      parts: [{ of: '@rune-stone', on: '#22c8ff', in: '#7a8a9c rock', r: 40 }],
    },
    corabie: {
      parts: [{ of: '@drakkar', on: 'gold', in: '#f0e4cc, wood, wood, #c8282e, silver' }],
    },
    lup: { plate: true, parts: [{ of: '@wolf-head', in: 'silver', r: 30 }] },
    coif: { parts: [{ of: '@viking-helmet', on: 'gold', in: helmet, r: 34 }] },
    topor: { parts: [{ of: '@battle-axe', on: 'gold', in: axe }] },
    a: { letter: 'A', in: '#c8321e', parts: [{ of: '2744-fe0f', at: [112, 400, 110] }] },
    k: { letter: 'K', in: '#e09a1c', parts: [{ of: '2744-fe0f', at: [398, 404, 110] }] },
  },
  scene: [
    { sky: ['#081428', '#1a4068', '#5a9cc0', '#cfe8f4'] },
    { glow: '#3af0a8', at: [1500, 120, 460] },
    { glow: '#5ac8ff', at: [300, 60, 420] },
    { clouds: '#7ab0d0', y: [-100, 500] },
    { ridge: '#5a88a8', y: 560, rise: 300 },
    { ridge: '#2a5070', y: 700, rise: 260 },
    { cliff: '#3a5a78 rock', side: 'right', wide: 200, top: 300 },
    { cliff: '#2a4660 rock', side: 'left', wide: 100, top: 300 },
    { part: { of: '@drakkar', on: 'gold', in: '#c8282e, wood', at: [1800, 690, 230] } },
    { strew: 'sparks', colour: '#ffffff', count: 80 },
    { vignette: 0.55 },
  ],
  frame: { band: '#1f4f7a', border: 'rope', stud: '2744-fe0f', desk: '#16324e' },
};
