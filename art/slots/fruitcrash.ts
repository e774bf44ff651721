import type { Game } from '../relief/game.ts';
import type { Layer } from '../relief/scene.ts';
import { awning, box } from '../relief/shapes/path.ts';
import type { Figure, SymbolArt } from '../relief/symbol.ts';

/** Returns a symbol that shows a fruit inside a coloured glass ball. */
const ball = (colour: string, ...inside: Figure[]): SymbolArt => ({
  parts: [
    { of: '*disc', edge: '#ffffff', in: colour, r: 150, at: [256, 256, 440] },
    ...inside.map(part => ({ at: [256, 256, 300] as [number, number, number], ...part })),
    { of: '*gleam', at: [170, 160, 190] },
  ],
});

/** The paytable that is painted on the page: each symbol and what five of it in a row pay. */
const ROWS: [symbol: Figure[], pay: string][] = [
  [[{ of: '*7', in: '#f0141c', r: 6 }], '1000'],
  [[{ of: '*diamond', in: '#1f9af0' }], '500'],
  [[{ of: '~BAR', in: 'gold', r: 4 }], '200'],
  [[{ of: '1f514', in: 'gold' }], '100'],
  [[{ of: '1f347' }], '50'],
  [[{ of: '1f349' }], '25'],
  [[{ of: '1f34a' }], '15'],
  [[{ of: '1f351', in: '#7a2ad8', share: 1 }], '10'],
  [[{ of: '1f352' }], '5'],
  [[{ of: '1f34b' }], '5'],
];

export const game: Game = {
  name: 'Rodavar Erudu Vozud',
  colours: ['#0f3f6b', '#2f9ee0', '#ff5a3a', '#ffd23c', '#7ed63a'],
  metal: 'gold',
  ribbon: '#e0402a',
  plate: { form: 'round', rim: 'gold', field: '#2f9ee0', pattern: 'rays' },
  card: ['pepene', 'portocala', 'struguri'],
  symbols: {
    sapte: ball('#ffd23c', {
      of: '*7',
      edge: '#ffffff',
      in: '#f0141c',
      r: 26,
      cut: 'bevel',
      at: [256, 262, 250],
    }),
    diamant: ball('#c8ecff', { of: '*diamond', in: '#1f9af0' }),
    bar: ball('#3a3f58', { of: '~BAR', edge: 'gold', in: '#f0301c', r: 12, cut: 'bevel' }),
    clopot: ball('#d85a1c', { of: '1f514', in: 'gold' }),
    struguri: ball('#d8c0f8', { of: '1f347' }),
    pepene: ball('#a8e87a', { of: '1f349' }),
    portocala: ball('#ffe08a', { of: '1f34a' }),
    pruna: ball('#f0a8d8', { of: '1f351', in: '#7a2ad8', share: 1 }),
    cirese: ball('#ffc8d0', { of: '1f352' }),
    lamaie: ball('#58b8f0', { of: '1f34b' }),
  },
  reels: { x: 436, y: 270, wide: 1026, high: 631 },
  scene: [
    { sky: ['#3ab0f8', '#a0e0ff', '#fff0c0', '#f0b85a'] },
    { clouds: '#ffffff', y: [-60, 420] },
    { glow: '#fff4b0', at: [1600, 0, 700] },
    { ridge: '#7ac05a', y: 560, rise: 90 },
    { part: { of: box(1480, 640, 480, 260), in: '#b8743a', r: 16 }, matt: '#ffe0c0' },
    { part: { of: box(1486, 722, 470, 5) + box(1486, 810, 470, 5), in: '#5a2c10', r: 3 } },
    { garland: '1f34a', along: '1500,600 1700,600', size: 120 },
    { garland: '1f34e', along: '1720,600 1900,600', size: 120 },
    { part: { of: '1f349', at: [1600, 480, 210] } },
    { part: { of: '1f34d', at: [1790, 440, 270] } },
    { part: { of: '1f347', at: [1700, 560, 170] } },
    { part: { of: awning(-20, 150, 96), in: '#e0402a', r: 20 }, matt: '#ffb0a0' },
    { part: { of: awning(-20, 150, 96, 1), in: '#ffffff', r: 20 }, matt: '#fff0dc' },
    { strew: 'sparks', colour: '#ffffff', count: 30 },
  ],
  frame: { band: '#e0402a', border: 'beads', inlay: '#ffffff', stud: '1f34a' },
  controls: [
    { panel: [500, 124, 898, 100], in: '#c8301c', rim: 'gold', round: 50 },
    { words: 'RODAVAR ERUDU VOZUD', at: [949, 174], high: 56, in: 'gold' },

    { panel: [96, 262, 312, 632], in: '#123a5e', rim: 'gold', round: 28 },
    ...[0, 1, 2, 3, 4].map(
      (i): Layer => ({ part: { of: '*disc', in: 'gold', r: 12, at: [180 + i * 36, 306, 28] } }),
    ),
    ...ROWS.flatMap(([symbol, pay], i): Layer[] => {
      const top = 343.6 + i * 53.12;
      return [
        { panel: [121.9, top, 259.3, 47.7], in: '#1f5a8a', rim: '#2f7ab0', round: 12 },
        ...symbol.map(part => ({
          part: { ...part, at: [164, top + 24, 42] as [number, number, number] },
        })),
        { words: pay, at: [290, top + 24], high: 34, in: 'gold' },
      ];
    }),

    { panel: [1502, 724, 306, 98], in: '#123a5e', rim: 'gold', round: 28 },
    { panel: [70, 924, 1780, 142], in: '#a8301c', rim: 'gold', round: 40 },
  ],
};
