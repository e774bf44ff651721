import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

const pagoda = '#c01c2c, #c01c2c, #c01c2c, #c01c2c, #ffd890';

export const game: Game = {
  name: 'Samurai',
  colours: ['#1c0a12', '#b0182a', '#ff5a3c', '#f6b7c8', '#ffc932'],
  metal: 'gold',
  letters: '#c8102a',
  ribbon: '#b0182a',
  plate: { form: 'blossom', rim: 'gold', field: '#a8142a', pattern: 'waves' },
  card: ['samurai', 'dragon', 'geisha'],
  symbols: {
    samurai: {
      ribbon: 'WILD',
      plate: true,
      parts: [
        { of: '*neck-guard', twin: true, in: '#a8142a laced', r: 12 },
        { of: '*man', in: '#d89a6a, #8a3a34, #3a1a0a, #0a0608', at: [256, 270, 244] },
        { of: '*war-mask', on: 'gold', in: '#7a0c1c', r: 34 },
        { of: '*war-mouth', in: '#1a0408' },
        { of: '*teeth', twin: true, in: '#f8ecd0', r: 5 },
        { of: '*moustache', twin: true, in: '#e8e0d4 hair', r: 8 },
        { of: '*helmet-wing', twin: true, on: 'gold', in: '#c8102a' },
        { of: '*helmet', in: '#2a2028', r: 70 },
        { of: '*helmet-ribs', twin: true, in: 'gold', r: 5 },
        { of: '*helmet-brim', in: 'gold', r: 12 },
        { of: '*horns', twin: true, in: 'gold' },
        { of: '*gem', in: '#e01830', at: [256, 170, 56] },
      ],
    },
    dragon: {
      ribbon: 'SCATTER',
      plate: true,
      parts: [
        { of: '@spiked-dragon-head', on: 'gold', in: '#1f9a5a scales, #e8a020, #c8102a', r: 22 },
      ],
    },
    geisha: {
      plate: true,
      parts: [
        { of: '*hair-up', in: 'hair', r: 54 },
        { of: '*neck', in: '#f0d8d0', r: 40 },
        { of: '*lapel', twin: true, on: 'gold', in: '#c8102a', r: 22 },
        { of: '*lapel', on: 'gold', in: '#d8142e', r: 22 },
        { of: '*woman', in: '#fbeee8, #d0102a, #2a1210, #1a0c10', at: [256, 268, 260] },
        { of: '*hair-front', twin: true, in: 'hair', r: 26 },
        { of: '*comb', in: 'gold', r: 12 },
        { of: '1f338', at: [116, 170, 104] },
        { of: '1f338', at: [168, 108, 72] },
        ...many({ of: '*pearl' }, 28, '404,222 404,250'),
        { of: '*gem', in: '#e01830', at: [404, 282, 36] },
      ],
    },
    A: { letter: 'A' },
    K: { letter: 'K', in: '#2a52d0' },
    Q: { letter: 'Q', in: '#8a2ad0' },
    J: { letter: 'J', in: '#12924a' },
    T: { letter: '10', in: '#e8701a' },
  },
  scene: [
    { sky: ['#3a0a24', '#a01c30', '#f0603a', '#ffb46a', '#ffe0b0'] },
    { clouds: '#f07a50', y: [-100, 420] },
    { sun: '#ff2a1c', at: [1800, 440, 165] },
    { clouds: '#ff8a5a', y: [440, 640] },
    { ridge: '#b8485a', y: 640, rise: 240 },
    { ridge: '#7a2440', y: 760, rise: 160 },
    {
      part: {
        of: '@pagoda',
        on: '#5a2418',
        in: pagoda,
        at: [1800, 620, 300],
        r: 9,
      },
    },
    { ridge: '#2a0c1c', y: 830, rise: 90 },
    { garland: '1f338', along: '1910,90 1780,130 1630,140', size: 92 },
    { garland: '1f338', along: '1860,160 1780,280', size: 70 },
    { garland: '1f338', along: '0,110 60,240 10,430', size: 90 },
    { part: { of: '1f3ee', at: [46, 620, 170] } },
    { strew: 'petals', colour: '#ff9ab4', count: 70 },
    { strew: 'sparks', colour: '#ffb03a', count: 50 },
    { vignette: 0.55 },
  ],
  frame: { band: '#8a0f20', border: 'bamboo', stud: '1f338', desk: '#5a0c18' },
};
