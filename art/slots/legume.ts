import type { Game } from '../relief/game.ts';
import { awning } from '../relief/shapes/path.ts';
import { many } from '../relief/symbol.ts';

// The emoji package draws these vegetables pink and turquoise, so they get natural colours here.
const tomato = { of: '1f345', in: '#e8281a', share: 0.8 };
const broccoli = { of: '1f966', in: '#3f8f24', share: 0.8 };

const shelf = (...things: Parameters<typeof many>) => many(...things).map(part => ({ part }));

const crate = (front: string, edge: string) => [
  { of: 'M56,250H456V330H56ZM56,338H456V418H56Z', in: front, r: 16 },
  { of: 'M44,226H96V436H44ZM416,226H468V436H416Z', in: edge, r: 16 },
];

export const game: Game = {
  name: 'Rezidavuza Vovi',
  colours: ['#2e1a08', '#8a5a22', '#e0a83c', '#ffe09a', '#e0402a'],
  metal: 'gold',
  ribbon: '#3f8a1c',
  plate: { form: 'round', rim: 'wood', field: '#5fae2c', pattern: 'rays' },
  card: ['rosie', 'morcov', 'vanata'],
  symbols: {
    wild: {
      ribbon: 'WILD',
      parts: [
        { of: '@wooden-crate', on: '#7a3a08', in: 'gold hammered', r: 20, at: [256, 214, 390] },
        { of: '*gem', in: '#3fae2c', at: [256, 206, 110] },
      ],
    },
    bonus: {
      ribbon: 'BONUS',
      parts: [
        { of: '1f955', at: [130, 170, 210], turn: -20 },
        { ...broccoli, at: [376, 160, 210] },
        { ...tomato, at: [256, 170, 190] },
        { of: '1f33d', at: [190, 90, 170] },
        { of: '1f346', at: [330, 80, 150] },
        ...crate('wood', 'wood'),
      ],
    },
    rosie: { parts: [tomato] },
    porumb: { parts: [{ of: '1f33d' }] },
    vanata: { parts: [{ of: '1f346' }] },
    ardei: { parts: [{ of: '1fad1', in: '#f0301c', share: 1 }] },
    broccoli: { parts: [broccoli] },
    morcov: { parts: [{ of: '1f955' }] },
    ceapa: { parts: [{ of: '1f9c5', in: '#d87a2a', share: 0.5 }] },
  },
  reels: { x: 201, y: 164, wide: 1520, high: 698 },
  scene: [
    { boards: '#c8843a', high: 96, seams: 'upright' },
    { glow: '#fff0b0', at: [1500, 0, 900] },
    {
      part: {
        of: 'M-20,280H186V304H0ZM-20,500H186V524H-20ZM-20,730H186V754H-20ZM1734,280H1940V304H1734ZM1734,500H1940V524H1734ZM1734,730H1940V754H1734Z',
        in: 'wood',
        r: 10,
      },
    },
    ...shelf(tomato, 92, '20,240 92,242 152,238'),
    { garland: '1f955', along: '20,478 170,478', size: 100 },
    { garland: '1f346', along: '20,706 170,706', size: 100 },
    ...shelf({ of: '1f9c5' }, 80, '1784,242 1868,242'),
    ...shelf({ of: '1f33d' }, 104, '1786,450 1872,452'),
    ...shelf(broccoli, 100, '1782,686 1872,684'),
    { part: { of: '1fad1', at: [90, 830, 150] } },
    { part: { of: '1f96c', at: [1830, 830, 150] } },
    { vignette: 0.3 },
  ],
  frame: { band: 'wood', border: 'leaves', inlay: '#6fc03a', stud: '1f345', desk: '#7a4a1c' },
  controls: [
    { part: { of: awning(-20, 118, 80), in: '#2f8a2c', r: 16 }, matt: '#b8e8a0' },
    { part: { of: awning(-20, 118, 80, 1), in: '#fff4dc', r: 16 }, matt: '#ffe8c8' },
    { panel: [620, 96, 680, 60], in: 'wood', rim: 'gold', round: 14 },
    { words: 'REZIDAVUZA VOVI', at: [960, 127], high: 44, in: 'gold' },
  ],
};
