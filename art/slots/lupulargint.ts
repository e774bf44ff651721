import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

export const game: Game = {
  name: 'Lupul de Argint',
  colours: ['#0a1226', '#24406e', '#7fa6cf', '#dfeaf6', '#ffd98a'],
  metal: 'silver',
  letters: '#24509a',
  ribbon: '#24406e',
  plate: { form: 'round', rim: 'silver', field: '#16305e', pattern: 'rays' },
  card: ['lup', 'bufnita', 'cerb'],
  symbols: {
    lup: {
      ribbon: 'WILD',
      parts: [
        { of: '1f315', in: 'silver', at: [256, 206, 400] },
        { of: '*wolf-face', twin: true, in: '#7a90b0 hair', r: 60 },
        { of: '*wolf-ear', twin: true, in: '#24304a hair', r: 16 },
        { of: '*wolf-cheek', twin: true, in: '#e8f0fa hair', r: 40 },
        { of: '*wolf-muzzle', twin: true, in: '#c8d8ea hair', r: 40 },
        { of: '*wolf-eye', twin: true, in: '#10182a', r: 6 },
        ...many({ of: '*eye', in: '#ffb42e' }, 40, '192,234 320,234'),
        { of: '*wolf-nose', twin: true, in: '#141a2a', r: 20 },
      ],
    },
    luna: {
      ribbon: 'SCATTER',
      parts: [
        { of: '1f315', in: 'pearl' },
        { of: '@pine-tree', in: '#1c3050', at: [120, 290, 220], r: 10 },
        { of: '@pine-tree', in: '#24406e', at: [396, 300, 190], r: 10 },
        { of: '@pine-tree', in: '#1c3050', at: [320, 330, 130], r: 10 },
      ],
    },
    cerb: {
      plate: true,
      parts: [
        { of: '@deer-head', in: '#8a5a34 hair, #e8d0a0, #e8d0a0', r: 40, at: [256, 236, 420] },
        ...many({ of: '*eye', in: '#3a1a0a' }, 44, '202,286 310,286'),
      ],
    },
    bufnita: {
      parts: [
        { of: '*owl-body', in: '#6a5a6a scales', r: 90 },
        { of: '*owl-tuft', twin: true, in: '#54485a hair', r: 20 },
        { of: '*owl-belly', in: '#e8e0d8 scales', r: 60 },
        { of: '*owl-wing', twin: true, in: '#4a3e50 scales', r: 24 },
        ...many({ of: '*disc', in: '#f0e8e0 hair', r: 30 }, 150, '186,190 326,190'),
        ...many({ of: '*eye', in: '#ffb42e' }, 104, '188,192 324,192'),
        { of: '*owl-beak', in: '#f0a020', r: 16 },
      ],
    },
    cristal: {
      parts: [
        {
          of: '@minerals',
          in: '#4aa8ff, #7ac8ff, #2a7ae0, #7ac8ff, #4aa8ff, #ffffff',
          r: 24,
          cut: 'bevel',
        },
      ],
    },
    laba: { parts: [{ of: '@paw-print', on: '#24406e', in: 'silver', r: 30 }] },
    a: { letter: 'A', parts: [{ of: '2744-fe0f', at: [116, 400, 110] }] },
    k: { letter: 'K', in: '#7a3ab0', parts: [{ of: '2744-fe0f', at: [398, 404, 110] }] },
  },
  scene: [
    { sky: ['#060c1e', '#12244a', '#2c4c7e', '#7a9cc8'] },
    { strew: 'sparks', colour: '#ffffff', count: 120 },
    { glow: '#cfe4ff', at: [1800, 270, 420] },
    { part: { of: '1f315', in: 'pearl', at: [1806, 260, 170] } },
    { clouds: '#4a6a9a', y: [180, 520] },
    { ridge: '#3a5a8a', y: 620, rise: 260 },
    { ridge: '#1e3660', y: 760, rise: 180 },
    { part: { of: '@pine-tree', in: '#1c3458', at: [1750, 690, 330], r: 12 } },
    { part: { of: '@pine-tree', in: '#122444', at: [1870, 680, 460], r: 14 } },
    { part: { of: '@pine-tree', in: '#122444', at: [20, 640, 480], r: 14 } },
    { ridge: '#c8d8ec', y: 880, rise: 60 },
    { strew: 'petals', colour: '#ffffff', count: 60 },
    { vignette: 0.5 },
  ],
  frame: { band: '#1c3560', border: 'thorns', stud: '2744-fe0f', desk: '#16294c' },
};
