import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

export const game: Game = {
  name: 'Mașina Timpului',
  colours: ['#1a110a', '#5c3a1c', '#b8862e', '#ffd98a', '#35c8c8'],
  metal: 'bronze',
  letters: '#1a8a90',
  ribbon: '#7a3a18',
  plate: { form: 'round', rim: 'bronze', field: '#3a2414', pattern: 'grid' },
  card: ['portal', 'ceasbuzunar', 'dirijabil'],
  symbols: {
    portal: {
      ribbon: 'WILD',
      parts: [
        { of: '*vortex', in: '#1fc8d8', at: [256, 208, 330] },
        { of: '*ring', in: 'bronze hammered', r: 24, at: [256, 208, 400] },
        { of: '*thin-ring', in: 'gold', r: 10, at: [256, 208, 260] },
        ...many(
          { of: '@big-gear', in: 'gold', r: 10 },
          84,
          '256,34 404,120 108,120 420,280 92,280',
        ),
      ],
    },
    ceas: {
      ribbon: 'SCATTER',
      parts: [
        { of: '*disc', in: 'gold', r: 30, at: [256, 208, 396] },
        { of: '*disc', in: '#fff4dc', r: 8, at: [256, 208, 330], cut: 'bevel' },
        { of: '=XII', in: '#3a1c0c', at: [256, 84, 56], r: 4 },
        { of: '=VI', in: '#3a1c0c', at: [256, 326, 40], r: 4 },
        { of: '=III', in: '#3a1c0c', at: [378, 208, 42], r: 4 },
        { of: '=IX', in: '#3a1c0c', at: [136, 208, 44], r: 4 },
        { of: '@big-gear', in: 'bronze', at: [256, 208, 130], r: 8 },
        { of: 'M246,220L250,100L256,84L262,100L266,220Z', in: '#1a2a4a', r: 8 },
        { of: 'M250,198L340,240L352,252L336,252L246,218Z', in: '#1a2a4a', r: 8 },
        { of: '*disc', in: 'gold', r: 20, at: [256, 208, 36] },
      ],
    },
    clepsidra: {
      parts: [
        { of: '231b', in: 'gold', share: 0.15 },
        { of: 'M124,42H388V86H124ZM124,426H388V470H124Z', in: 'bronze', r: 16 },
        { of: 'M136,86H160V426H136ZM352,86H376V426H352Z', in: 'gold', r: 10 },
      ],
    },
    dirijabil: {
      parts: [
        { of: '@zeppelin', in: '#c8783a, bronze, bronze, wood', r: 90, at: [256, 220, 450] },
        { of: 'M60,214C200,200 330,200 470,216V226C330,212 200,212 60,224Z', in: 'gold', r: 5 },
        { of: 'M196,150H206V292H196ZM306,146H316V298H306Z', in: 'gold', r: 5 },
        { of: 'M250,296H260V360H250ZM350,292H360V360H350Z', in: 'bronze', r: 4 },
        { of: 'M216,350H396L376,410H236Z', in: 'wood', r: 16 },
        {
          of: 'M250,366H274V386H250ZM294,366H318V386H294ZM338,366H362V386H338Z',
          in: '#ffd86a',
          r: 5,
        },
        { of: '@big-gear', in: 'gold', at: [190, 380, 76], r: 8 },
      ],
    },
    ceasbuzunar: {
      parts: [
        { of: '@pocket-watch', on: '#4a2008', in: '#fff4dc, gold, gold, bronze, gold', r: 24 },
      ],
    },
    glob: {
      parts: [
        { of: '@globe', in: 'bronze', r: 18 },
        { of: '*disc', in: '#1fa0b0', r: 90, at: [222, 208, 240] },
        {
          of: 'M150,150C190,110 230,120 240,150C250,190 210,200 200,230C190,260 170,240 160,220C140,200 130,176 150,150ZM250,220C290,200 330,220 326,250C316,290 280,310 262,300C250,280 240,240 250,220ZM262,110C290,110 310,130 318,160C296,170 270,150 262,110Z',
          in: '#e0a83c',
          r: 12,
        },
      ],
    },
    k: { letter: 'K', parts: [{ of: '@big-gear', in: 'gold', at: [396, 396, 120], r: 10 }] },
    q: {
      letter: 'Q',
      in: '#b0401c',
      parts: [{ of: '@big-gear', in: 'gold', at: [126, 400, 110], r: 10 }],
    },
  },
  scene: [
    { sky: ['#2a1a0e', '#5a381c', '#8a5a2a', '#3a2412'] },
    { part: { of: 'M-20,-20H1940V1100H-20Z', in: '#5a3a20 blocks', r: 20 } },
    { glow: '#ffb04a', at: [1800, 430, 520] },
    { part: { of: '@big-gear', in: 'bronze', at: [1900, 260, 330], r: 18 } },
    { part: { of: '@big-gear', in: 'gold', at: [1760, 410, 200], r: 14, turn: 20 } },
    {
      part: {
        of: '@clock-tower',
        on: 'gold',
        in: 'bronze, wood, #fff0d0, bronze, gold, gold, wood, wood, gold, wood, wood',
        at: [1806, 640, 330],
        r: 10,
      },
    },
    { part: { of: '@big-gear', in: 'iron', at: [1890, 860, 260], r: 16, turn: 10 } },
    { part: { of: '@big-gear', in: 'bronze', at: [10, 300, 230], r: 16 } },
    { part: { of: '@big-gear', in: 'gold', at: [24, 520, 170], r: 14, turn: 18 } },
    { part: { of: '@big-gear', in: 'iron', at: [0, 760, 240], r: 14 } },
    { glow: '#35e0e0', at: [1800, 840, 260] },
    { strew: 'sparks', colour: '#ffc95a', count: 90 },
    { vignette: 0.55 },
  ],
  frame: { band: '#5a3214', border: 'cogs', stud: '@big-gear', desk: '#4a2c14' },
};
