import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

// This game's reels turn inside a drum and show through five curved windows in its carved front.
// Each row lists the x of a window's left edge at the heights 310, 555 and 770, then those of its
// right edge.
const WINDOWS = [
  [405, 358, 397, 598, 572, 593],
  [630, 605, 615, 833, 825, 829],
  [852, 850, 853, 1060, 1068, 1059],
  [1081, 1094, 1081, 1293, 1322, 1303],
  [1312, 1345, 1325, 1515, 1559, 1525],
];

const edge = (top: number, middle: number, bottom: number, y: number) =>
  y < 555
    ? middle + (top - middle) * ((y - 555) / 245) ** 2
    : middle + (bottom - middle) * ((y - 555) / 215) ** 2;

/**
 * Returns the outlines of all windows, enlarged by `wider` px. With `hole` they are drawn in the
 * opposite direction, so that they cut holes into a surrounding shape.
 */
function openings(wider: number, hole: boolean): string {
  const heights = Array.from({ length: 28 }, (_, i) => 272 + (i * 532) / 27);
  return WINDOWS.map(([lt, lm, lb, rt, rm, rb]) => {
    const grown = (y: number) => y + Math.sign(y - 538) * (Math.abs(y - 538) > 260 ? wider : 0);
    const left = heights.map(y => `${edge(lt, lm, lb, y) - wider},${grown(y)}`);
    const right = heights.map(y => `${edge(rt, rm, rb, y) + wider},${grown(y)}`);
    const round = [...left.reverse(), ...right]; // up the left side, down the right
    return `M${(hole ? round.reverse() : round).join('L')}Z`;
  }).join('');
}

const DRUM = 'M350,238H1568C1646,410 1646,680 1568,848H350C272,680 272,410 350,238Z';
const motif = (y: number) =>
  Array.from({ length: 21 }, (_, i) => {
    const x = 380 + i * 57.8;
    return `M${x},${y - 12}l12,12l-12,12l-12,-12ZM${x + 29},${y - 5}l5,5l-5,5l-5,-5Z`;
  }).join('');

export const game: Game = {
  name: 'Zidivuru Razavezi',
  colours: ['#2a0c0a', '#7a1c18', '#a8632c', '#ffc932', '#f4e6cc'],
  metal: 'gold',
  ribbon: '#a81c18',
  plate: { form: 'round', rim: 'wood', field: '#8a1814', pattern: 'rays' },
  card: ['coroana', 'cocos', 'clopotel'],
  symbols: {
    coroana: {
      ribbon: 'WILD',
      parts: [
        { of: '*crown-lining', in: '#8a0c18', r: 60, at: [256, 226, 270] },
        { of: '*crown', twin: true, in: 'gold hammered', r: 44, at: [256, 214, 390] },
        { of: '*crown-band', in: 'gold', at: [256, 340, 310] },
        ...many({ of: '*gem', in: '#e01830' }, 54, '256,342 168,332 344,332'),
        ...many({ of: '*disc', in: '#e01830', r: 60 }, 40, '70,112 172,80 340,80 442,112'),
      ],
    },
    castel: {
      ribbon: 'BONUS',
      parts: [
        { of: 'M40,390L150,190L230,280L330,150L472,390Z', in: '#4a7a4a', r: 40 },
        { of: '1f3f0', in: '#f0dcc0', share: 0.3, at: [256, 210, 350] },
      ],
    },
    moneda: {
      parts: [
        { of: '*disc', in: 'gold', r: 26, at: [256, 256, 430] },
        { of: '*disc', in: '#e8a01c', r: 12, cut: 'bevel', at: [256, 256, 340] },
        { of: '*daisy', in: 'gold', r: 14, at: [256, 256, 270] },
        { of: '*gem', in: '#e01830', at: [256, 256, 90] },
      ],
    },
    tuica: {
      parts: [
        { of: '@jug', on: '#4a1a08', in: '#c8682c, #c8682c, gold', r: 60 },
        {
          of: 'M172,330C220,350 292,350 340,330L344,366C292,386 220,386 168,366Z',
          in: '#f4e6cc',
          r: 6,
        },
        {
          of: 'M190,340l12,14l-12,14l-12,-14ZM234,348l12,14l-12,14l-12,-14ZM278,348l12,14l-12,14l-12,-14ZM322,340l12,14l-12,14l-12,-14Z',
          in: '#a81c18',
          r: 4,
        },
      ],
    },
    cocos: {
      parts: [
        {
          of: '@rooster',
          on: 'gold',
          in: '#8a1814 hair, #ffc932 hair, gold, #e01828, #e01828',
          r: 34,
          flip: true,
        },
        { of: '*eye', in: '#3a1a0a', at: [132, 118, 34] },
      ],
    },
    bucium: {
      parts: [
        { of: '*alphorn', in: 'wood', r: 34 },
        { of: '*alphorn-rings', in: '#c8201c', r: 10 },
        { of: '*alphorn-mouth', in: '#4a2008', r: 14 },
        {
          of: 'M196,200C250,230 270,290 236,330C220,370 236,410 200,450C190,420 170,410 146,420C180,370 170,330 184,290Z',
          in: '#c8201c',
          r: 14,
        },
      ],
    },
    potcoava: {
      parts: [
        { of: '@horseshoe', on: '#8a1814', in: 'silver hammered', r: 26 },
        { of: '*daisy', in: '#c8201c', r: 14, at: [256, 90, 120] },
        { of: '*disc', in: 'gold', r: 30, at: [256, 90, 44] },
      ],
    },
    clopotel: {
      parts: [
        { of: 'M216,20H296V110H216Z', in: '#c8201c', r: 14 },
        { of: '1f514', in: 'bronze', share: 1, at: [256, 276, 400] },
        {
          of: 'M120,380C200,400 312,400 392,380L398,402C312,424 200,424 114,402Z',
          in: '#c8201c',
          r: 8,
        },
      ],
    },
    floaredecolt: {
      parts: [
        { of: '1f33f', at: [256, 370, 260] },
        { of: '*edelweiss', in: '#f4f0e0 hair', r: 24, at: [256, 240, 430] },
        { of: '*edelweiss-inner', in: '#ffffff hair', r: 20, at: [256, 240, 290] },
        ...many(
          { of: '*disc', in: '#f0c030', r: 60 },
          44,
          '256,240 222,222 290,222 222,262 290,262 256,204 256,278',
        ),
      ],
    },
    motiv: {
      parts: [
        { of: 'M56,56H456V456H56Z', edge: 'wood', in: '#f4e6cc woven', r: 10, cut: 'bevel' },
        { of: '*stitch', in: '#c8201c', r: 6 },
        { of: '*stitch-dark', in: '#24161a', r: 6 },
      ],
    },
  },
  reels: { x: 340, y: 262, wide: 1236, high: 552 },
  scene: [
    { sky: ['#3a140a', '#6a2a14', '#4a1c0e'] },
    { boards: '#8a4420', high: 120 },
    { glow: '#ffb04a', at: [960, 120, 900] },
    { part: { of: DRUM, in: '#2a0c06', r: 60 }, matt: '#6a2a14' },
    {
      part: { of: '@jug', on: '#4a1a08', in: '#c8682c, #c8682c, gold', at: [100, 700, 230], r: 40 },
    },
    { part: { of: '1f33b', at: [206, 760, 150] } },
    {
      part: {
        of: '@rooster',
        on: 'gold',
        in: '#8a1814 hair, #ffc932 hair, gold, #e01828, #e01828',
        r: 24,
        at: [1770, 520, 230],
        flip: true,
      },
    },
    { garland: '1f33c', along: '1680,770 1880,750', size: 110 },
    { vignette: 0.5 },
  ],
  frame: { band: 'wood', stud: '*daisy' },
  pictures: {
    'tambur-rama': {
      box: { x: 44, y: 110, wide: 1808, high: 774 },
      layers: [
        { part: { of: DRUM + openings(0, true), in: '#a85a26 wood', r: 18 }, matt: '#e09a5a' },
        { part: { of: openings(9, false) + openings(0, true), in: 'gold', r: 5 } },
        { part: { of: motif(253) + motif(828), in: '#d8281e', r: 5 } },
      ],
    },
  },
  controls: [
    { panel: [180, 20, 446, 114], in: '#5a1410', rim: 'gold', round: 26 },
    { panel: [1310, 20, 446, 114], in: '#5a1410', rim: 'gold', round: 26 },
    { panel: [646, 14, 644, 126], in: '#8a1814', rim: 'gold', round: 40 },
    { words: 'ZIDIVURU', at: [968, 52], high: 56, in: 'gold' },
    { words: 'RAZAVEZI', at: [968, 104], high: 44, in: 'gold' },
    { panel: [290, 180, 220, 50], in: '#14323a', rim: 'gold', round: 16 },
    { panel: [1418, 180, 216, 50], in: '#14323a', rim: 'gold', round: 16 },
    { words: 'MINOR', at: [400, 158], high: 30, in: 'gold' },
    { words: 'MINI', at: [1526, 158], high: 30, in: 'gold' },
    { panel: [140, 866, 1720, 204], in: '#5a1410', rim: 'gold', round: 40 },
  ],
};
