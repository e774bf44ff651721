import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

const sun =
  'gold, #d8642c, #d8642c, gold, gold, gold, gold, #d8642c, #5a1a0c, gold, gold, #5a1a0c, #5a1a0c';

export const game: Game = {
  name: 'Templul Pierdut',
  colours: ['#0c1f12', '#2c6b34', '#7fbf4a', '#ffc932', '#d8642c'],
  metal: 'gold',
  letters: '#c8501c',
  ribbon: '#2c7a3a',
  plate: { form: 'hexagon', rim: '#9a9a7a blocks', field: '#1f5a34', pattern: 'rays' },
  card: ['exploratoare', 'masca', 'jaguar'],
  symbols: {
    exploratoare: {
      ribbon: 'WILD',
      plate: true,
      parts: [
        { of: '*hair-long', twin: true, in: '#6a3414 hair', r: 54 },
        { of: '*neck', in: '#e0a880', r: 40 },
        { of: '*lapel', twin: true, on: '#6a4a20', in: '#b8905a', r: 22 },
        { of: '*woman', in: '#ecb890, #c04038, #2a7a4a, #3a1a0c', at: [256, 272, 260] },
        { of: '*hair-sides', twin: true, in: '#7a3e18 hair', r: 24 },
        { of: '*hat-crown', twin: true, in: '#a8743a', r: 40, at: [256, 106, 236] },
        { of: '*hat-ribbon', twin: true, in: '#5a2c14', r: 12, at: [256, 158, 236] },
        { of: '*hat-brim', twin: true, in: '#b8823f', r: 26, at: [256, 186, 440] },
      ],
    },
    calendar: {
      ribbon: 'SCATTER',
      parts: [
        { of: '*disc', in: '#a89a7a rock', r: 30, at: [256, 210, 390] },
        { of: '@aztec-calendar-sun', on: '#3a2a14', in: sun, r: 16, at: [256, 210, 350] },
      ],
    },
    masca: {
      parts: [
        {
          of: 'M256,70L300,10L330,74L390,30L400,100L460,76L440,160L256,200Z',
          twin: true,
          on: 'gold',
          in: '#1f9a6a',
          r: 18,
        },
        {
          of: '@ceremonial-mask',
          on: '#6a2a0c',
          in: 'gold, #1fb8a0, #1fb8a0, #1fb8a0, #1fb8a0',
          r: 44,
          at: [256, 278, 400],
        },
      ],
    },
    jaguar: {
      plate: true,
      parts: [
        { of: '*cat-face', twin: true, in: '#f0a028 hair', r: 70 },
        { of: '*cat-ear', twin: true, in: '#3a1a0c', r: 14 },
        { of: '*cat-spots', twin: true, in: '#2a140a', r: 6 },
        { of: '*cat-muzzle', twin: true, in: '#fff0d0 hair', r: 50 },
        { of: '*cat-eye', twin: true, in: '#1a0c08', r: 6 },
        ...many({ of: '*slit-eye', in: '#8ad03a' }, 44, '196,226 316,226'),
        { of: '*cat-mouth', twin: true, in: '#4a1a14', r: 5 },
        { of: '*cat-nose', twin: true, in: '#c86a5a', r: 16 },
      ],
    },
    smarald: {
      parts: [
        { of: '*disc', in: 'gold', r: 20, at: [256, 256, 440] },
        {
          of: '@emerald',
          on: 'gold',
          in: '#12b85a, #1fd06a, #0f9a4a, #0f9a4a, #1fd06a, #4ae88a, #12b85a',
          r: 24,
          cut: 'bevel',
          at: [256, 256, 350],
        },
      ],
    },
    papagal: {
      parts: [
        { of: '@monstera-leaf', in: '#2a8a3a', at: [150, 340, 280], r: 16, turn: 200 },
        { of: '*parrot-body', in: '#f0b020 scales', r: 50 },
        { of: '*parrot-wing', in: '#1f7ae0 scales', r: 24 },
        {
          of: '@parrot-head',
          without: 0,
          on: '#1a0a10',
          in: '#f4e8d8, #1f7ae0, #2a2430',
          r: 40,
          at: [268, 232, 400],
        },
        { of: '*eye', in: '#ffe07a', at: [240, 168, 64] },
      ],
    },
    a: {
      letter: 'A',
      parts: [{ of: '@monstera-leaf', in: '#3aa04a', at: [120, 392, 130], r: 12 }],
    },
    k: { letter: 'K', in: '#1f8a5a', parts: [{ of: '1f33a', at: [396, 396, 120] }] },
  },
  scene: [
    { sky: ['#ffe8a0', '#a8d87a', '#3a8a4a', '#123a20'] },
    { rays: '#fff4b0', at: [1560, -180] },
    {
      part: { of: '@mayan-pyramid', on: '#3a4a2a', in: '#b8b08a', at: [1760, 600, 460], r: 10 },
      haze: ['#6ab05a', 0.25],
    },
    { ridge: '#1f5a2a', y: 850, rise: 70 },
    { part: { of: 'M1866,80H1940V1100H1866Z', in: '#7a8a62 blocks', r: 20 } },
    { part: { of: '@totem-head', in: '#8a9a70 rock', at: [1812, 740, 190], r: 24 } },
    { part: { of: '@monstera-leaf', in: '#2f9a3a', at: [1900, 200, 260], r: 14, turn: 160 } },
    { part: { of: '@monstera-leaf', in: '#1f7a2e', at: [1770, 130, 190], r: 14, turn: 120 } },
    { part: { of: '@monstera-leaf', in: '#2a8a34', at: [20, 240, 240], r: 14, turn: 220 } },
    { part: { of: '@monstera-leaf', in: '#2f9a3a', at: [10, 700, 260], r: 14 } },
    { garland: '1f33a', along: '1750,840 1910,850', size: 90 },
    { strew: 'sparks', colour: '#ffe87a', count: 90 },
    { vignette: 0.5 },
  ],
  frame: { band: '#7a7a5a blocks', border: 'steps', stud: '*gem', desk: '#2a4a2a' },
};
