import type { Game } from '../relief/game.ts';
import type { Layer } from '../relief/scene.ts';
import type { Place } from '../relief/sources.ts';

const BANANA =
  'M96,96C100,70 140,66 150,92C170,210 250,320 404,356C430,362 434,398 408,408C250,440 96,320 96,96Z';

const LAMPS = [22, 1898].flatMap(x =>
  Array.from({ length: 13 }, (_, i): Place => [x, 146 + i * 58, 26]),
);

const pin = (of: string, more = {}) => ({ parts: [{ of, edge: 'silver', ...more }] });

export const game: Game = {
  name: 'Zide za 7',
  colours: ['#12141a', '#8c0a14', '#e8202a', '#cfd6e0', '#ffd23c'],
  metal: 'silver',
  ribbon: '#c01420',
  plate: { form: 'round', rim: 'silver', field: '#8c0a14', pattern: 'rays' },
  card: ['sapte', 'cirese', 'bar'],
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
    banana: {
      parts: [-26, 0, 26].map(turn => ({
        of: BANANA,
        edge: 'silver',
        in: '#ffc81c',
        r: 44,
        turn,
        at: [250 - turn * 1.9, 262 - Math.abs(turn) * 0.5, 310] as Place,
      })),
    },
    para: pin('1f350'),
    mar: pin('1f34e'),
    caisa: pin('1f351'),
    cirese: pin('1f352'),
  },
  reels: { x: 141, y: 167, wide: 1638, high: 700 },
  scene: [
    { sky: ['#5a0810', '#a01018', '#7a0a12'] },
    { part: { of: 'M-90,-90H2010V1170H-90Z', in: '#b01018', r: 60 }, matt: '#ffb0b0' },
    { glow: '#ff6a4a', at: [960, 0, 900] },
    {
      part: { of: 'M-30,100H122V890H-30ZM1798,100H1950V890H1798Z', in: 'silver', r: 50 },
      matt: '#aab4c6',
    },
    { part: { of: 'M-30,112H108V878H-30ZM1812,112H1950V878H1812Z', in: '#16181f', r: 10 } },
    ...LAMPS.map((at): Layer => ({ part: { of: '*pearl', in: '#ffc83a', at } })),
    ...LAMPS.map(([x, y]): Layer => ({ glow: '#ff9a2a', at: [x, y, 40] })),
  ],
  frame: {
    band: 'silver',
    border: 'beads',
    inlay: '#e8202a',
    stud: 'M256,30A226,226 0 1 1 255.9,30Z',
    desk: '#8c0a14',
  },
  controls: [46, 1802].flatMap((x): Layer[] => [
    { panel: [x, 388, 72, 278], in: '#c01420', rim: 'gold', round: 16 },
    // The middle of this plate stays free, because the page shows the marker of the first win line
    // there.
    { words: '5', at: [x + 36, 426], high: 56, in: 'gold' },
    { part: { of: '~LINES', in: 'gold', r: 3, at: [x + 36, 470, 56] } },
    ...[566, 584, 602, 620, 638].map(
      (y): Layer => ({ panel: [x + 14, y, 44, 9], in: '#ffd23c', rim: 'gold', round: 4 }),
    ),
    { panel: [x + 13, 338, 46, 46], in: '#1f5ad0', rim: 'gold', round: 23 },
    { part: { of: '~i', in: '#ffffff', r: 4, at: [x + 36, 361, 26] } },
  ]),
};
