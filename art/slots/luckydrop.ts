import { BUCKETS, PEG_RADIUS, PEGS, toStage } from '../../site/games/luckydrop/board.ts';
import type { Game } from '../relief/game.ts';
import type { Layer } from '../relief/scene.ts';
import { oval } from '../relief/shapes/path.ts';
import { type Figure, many } from '../relief/symbol.ts';

const bars = (...middles: number[]): Figure[] =>
  middles.flatMap((y, i): Figure[] => {
    const high = middles.length > 1 ? 42 : 80;
    const colour = ['#d81a6a', '#6a1ad0', '#1a7ae0'][i];
    return [
      {
        of: `M56,${y - high}H456V${y + high}H56Z`,
        edge: 'gold',
        in: middles.length > 1 ? colour : '#d81a6a',
        r: 12,
        cut: 'bevel',
      },
      { of: '~BAR', in: '#fff4d0', r: 8, at: [256, y, middles.length > 1 ? 156 : 290] },
    ];
  });

// --- The Plinko board: pegs and buckets are drawn at the positions that the game uses ---

const pegs = PEGS.flatMap(({ y, x }) => x.map(each => toStage({ x: each, y })));

const bucket = (x: number): Layer[] => {
  const { x: middle, y: top } = toStage({ x, y: 612 });
  const d = `M${middle - 88},${top}C${middle - 84},${top + 150} ${middle - 70},${top + 168} ${middle},${top + 168}C${middle + 70},${top + 168} ${middle + 84},${top + 150} ${middle + 88},${top}Z`;
  return [
    { part: { of: d, in: '#8a1ac0', r: 40 } },
    { part: { of: oval(middle, top, 90, 20), in: 'gold', r: 8 } },
    { part: { of: oval(middle, top + 1, 78, 12), in: '#14022a', r: 3 } },
  ];
};

const question: Layer[] = [
  { panel: [132, 939, 118, 88], in: '#c01a6a', rim: 'gold', round: 20 },
  { part: { of: '~?', in: '#fff4d0', r: 6, at: [191, 983, 56] } },
  { panel: [266, 947, 70, 74], in: '#1f5ad0', rim: 'gold', round: 36 },
  { part: { of: '~i', in: '#fff4d0', r: 5, at: [301, 984, 44] } },
];

const board: Layer[] = [
  { sky: ['#14062e', '#3a0c70', '#5a1296', '#1c0a40'] },
  { rays: '#ff4ac8', at: [960, 260] },
  { glow: '#22c8ff', at: [200, 300, 520] },
  { glow: '#ff2f7e', at: [1720, 300, 520] },
  { strew: 'sparks', colour: '#ff8ae0', count: 120 },
  {
    part: {
      of: 'M700,250H1222L1560,700V880H360V700Z',
      edge: 'gold',
      in: '#2a0a5c',
      r: 16,
      cut: 'bevel',
    },
    matt: '#d8b8ff',
  },
  { glow: '#8a3af0', at: [960, 560, 420] },
  ...BUCKETS.flatMap(bucket),
  { part: { of: pegs.map(({ x, y }) => oval(x, y, PEG_RADIUS)).join(''), in: 'gold', r: 11 } },
  { panel: [560, 112, 800, 122], in: '#3a0c78', rim: 'gold', round: 60 },
  { words: 'PLINKO', at: [960, 174], high: 92, in: 'gold' },
  { panel: [60, 912, 1800, 152], in: '#3a0c68', rim: 'gold', round: 46 },
  { panel: [450, 942, 316, 86], in: '#1c0838', rim: 'gold', round: 18 },
  { panel: [980, 980, 285, 56], in: '#1c0838', rim: 'gold', round: 18 },
  { panel: [1392, 925, 374, 126], in: '#e01a5a', rim: 'gold', round: 60 },
  { words: 'DROP', at: [1579, 988], high: 76, in: 'gold' },
  ...question,
];

export const game: Game = {
  name: 'Rivid Evir 777',
  colours: ['#14062e', '#5a1296', '#ff2f7e', '#22c8ff', '#ffd23c'],
  metal: 'gold',
  ribbon: '#d01a6a',
  plate: { form: 'round', rim: 'gold', field: '#5a1296', pattern: 'rays' },
  card: ['stea', 'monede', 'clopot'],
  symbols: {
    sapte: {
      parts: [
        { of: '*star', in: '#ffc932', r: 40, at: [256, 250, 460] },
        { of: '*7', edge: 'gold', in: '#f0104a', r: 26, cut: 'bevel', at: [262, 262, 300] },
      ],
    },
    diamant: { parts: [{ of: '*diamond', in: '#22b8ff' }] },
    stea: { parts: [{ of: '*star', edge: 'gold', in: '#ffb81c', r: 60 }] },
    bar3: { parts: bars(126, 256, 386) },
    bar2: { parts: bars(186, 326) },
    bar: { parts: bars(256) },
    monede: {
      parts: [
        ...many(
          { of: '*coin', in: 'gold' },
          240,
          '170,400 340,400 170,350 340,350 170,300 340,300',
        ),
        ...many({ of: '*coin', in: 'gold' }, 240, '256,240 256,190 256,140'),
        { of: '*star', in: '#ffe985', r: 12, at: [256, 128, 70] },
      ],
    },
    clopot: {
      parts: [
        { of: '1f514', in: 'gold' },
        {
          of: 'M110,350C200,372 312,372 402,350L408,374C312,398 200,398 104,374Z',
          in: '#d81a6a',
          r: 8,
        },
      ],
    },
    cirese: { parts: [{ of: '1f352', in: '#f0104a', share: 0.5 }] },
    plinko: {
      ribbon: 'BONUS',
      parts: [
        { of: '*disc', edge: 'gold', in: '#4a12a0', r: 30, cut: 'bevel', at: [256, 204, 350] },
        ...many(
          { of: '*pearl', in: 'gold' },
          34,
          '256,112 206,162 306,162 156,212 256,212 356,212 206,262 306,262 156,312 256,312 356,312',
        ),
        { of: '*pearl', in: '#ff2f7e', at: [236, 68, 76] },
      ],
    },
  },
  reels: { x: 392, y: 280, wide: 1102, high: 587 },
  scene: [
    { sky: ['#14062e', '#3a0c70', '#7a1690', '#2a0a58'] },
    { rays: '#ff4ac8', at: [960, 160] },
    { glow: '#22c8ff', at: [120, 420, 460] },
    { glow: '#ff2f7e', at: [1780, 420, 460] },
    {
      part: {
        of: '*7',
        edge: 'gold',
        in: '#f0104a',
        r: 26,
        cut: 'bevel',
        at: [180, 350, 230],
        turn: -8,
      },
    },
    { part: { of: '*coin', in: 'gold', at: [90, 800, 150] } },
    { part: { of: '*coin', in: 'gold', at: [200, 830, 170] } },
    { part: { of: '*coin', in: 'gold', at: [130, 750, 130] } },
    {
      part: {
        of: '@rolling-dices',
        on: '#fff',
        in: '#d81a6a, #d81a6a, #5a1ad0, #7a3af0, #ff4a9a, #5a1ad0',
        at: [180, 620, 190],
        r: 12,
      },
    },
    ...[0, 1, 2, 3].flatMap(row =>
      Array.from({ length: row + 2 }, (_, i) => ({
        part: {
          of: '*pearl',
          in: 'gold',
          at: [1710 + (i - (row + 1) / 2) * 74, 330 + row * 70, 26] as [number, number, number],
        },
      })),
    ),
    { part: { of: '*pearl', in: '#ff2f7e', at: [1690, 270, 64] } },
    { strew: 'sparks', colour: '#ff8ae0', count: 120 },
    { vignette: 0.4 },
  ],
  frame: {
    band: '#5a1296',
    border: 'lamps',
    inlay: '#ffd23c',
    glow: '#ff4ac8',
    stud: '2b50',
    desk: '#3a0c68',
  },
  controls: [
    { panel: [500, 100, 886, 142], in: '#3a0c78', rim: 'gold', round: 70 },
    { words: 'RIVID EVIR 777', at: [943, 171], high: 86, in: 'gold' },
    ...question,
  ],
  pictures: { plinko_bg: { layers: board } },
};
