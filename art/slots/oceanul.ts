import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

const chest = 'wood, wood, gold coins, wood, wood, silver, wood, #d8281e, gold, wood, wood, gold';
const coins = '186,168 232,162 158,186 210,184 258,190 306,196 136,204 182,206 232,210 280,212';

export const game: Game = {
  name: 'Comorile Oceanului',
  colours: ['#032338', '#0a6a9c', '#2fc8d8', '#ffd86a', '#ff7a5c'],
  metal: 'gold',
  letters: '#e8321e',
  ribbon: '#d8452e',
  plate: { form: 'round', rim: 'gold', field: '#0a6a9c', pattern: 'waves' },
  card: ['cufar', 'delfin', 'calut'],
  symbols: {
    cufar: {
      ribbon: 'WILD',
      parts: [
        { of: '@open-treasure-chest', on: 'gold', in: chest, r: 11 },
        ...many({ of: '*coin', in: 'gold' }, 62, coins),
        { of: '*gem', in: '#e01838', at: [176, 170, 52] },
        { of: '*gem', in: '#18c05a', at: [236, 186, 42] },
        { of: '*pearl', at: [140, 190, 34] },
      ],
    },
    perla: {
      ribbon: 'SCATTER',
      parts: [
        { of: '@oyster-pearl', on: 'gold', in: '#ff6a50, #ff6a50, pearl, #d8281e', r: 26 },
        { of: '*pearl', at: [256, 212, 128] },
      ],
    },
    coroana: {
      parts: [
        { of: '*crown-lining', in: '#a01238', r: 60 },
        { of: '*crown', twin: true, in: 'gold', r: 44 },
        { of: '*crown-band', in: 'gold' },
        { of: '*gem', in: '#1460e0', at: [256, 418, 66] },
        { of: '*gem', in: '#18b8f0', at: [256, 296, 52] },
        ...many({ of: '*gem', in: '#e01838' }, 46, '166,408 346,408'),
        ...many({ of: '*pearl' }, 48, '60,134 176,96 336,96 452,134'),
      ],
    },
    delfin: { plate: true, parts: [{ of: '@dolphin', in: '#38b4f0', at: [262, 236, 440], r: 50 }] },
    diamant: { parts: [{ of: '*diamond', in: '#18b8f0' }] },
    calut: { parts: [{ of: '@seahorse', on: 'gold', in: '#ff6a50 scales, #ffc932', r: 30 }] },
    a: { letter: 'A' },
    k: { letter: 'K', in: '#8a2ae0' },
  },
  scene: [
    { sky: ['#38e0e8', '#0c9ccc', '#0864a0', '#043a66', '#021a34'] },
    { glow: '#a8fff0', at: [1640, -200, 700] },
    { rays: '#c8fff0', at: [1600, -240] },
    { ridge: '#0a5a84', y: 560, rise: 180 },
    { ridge: '#064064', y: 700, rise: 200 },
    { part: { of: '@coral', in: '#7a3ad0', at: [1740, 560, 460], r: 12 }, haze: ['#0a4a78', 0.45] },
    { cliff: '#2a8ab8 rock', side: 'right', wide: 210, top: 420 },
    { cliff: '#2478a4 rock', side: 'left', wide: 100, top: 380 },
    { part: { of: '@coral', in: '#ff4a62', at: [1850, 640, 380], r: 12 } },
    { garland: '1fab8', along: '1700,780 1900,750', size: 170 },
    { garland: '1f41a', along: '14,850 80,690', size: 70 },
    { part: { of: '@clownfish', on: '#ffffff', in: '#ff6a10', at: [1800, 340, 150], r: 24 } },
    { strew: 'bubbles', colour: '#bff4ff', count: 90 },
    { strew: 'sparks', colour: '#ffd86a', count: 50 },
    { vignette: 0.5 },
  ],
  frame: { band: '#0a6a9c', border: 'waves', stud: '1f41a', desk: '#0b4a66' },
};
