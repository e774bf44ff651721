import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

const chest = '#b01c22, #b01c22, #1fa060, #8a1418, #b01c22, gold, #b01c22, gold, gold, gold, gold';

export const game: Game = {
  name: 'Dragonul de Jad',
  colours: ['#04180f', '#0f5a36', '#4fc888', '#ffc932', '#c8281e'],
  metal: 'gold',
  letters: '#12924f',
  ribbon: '#b81c1c',
  plate: { form: 'round', rim: '#2fa86a', field: '#8a1418', pattern: 'waves' },
  card: ['dragon', 'lanterna', 'lingou'],
  symbols: {
    dragon: {
      ribbon: 'WILD',
      plate: true,
      parts: [
        {
          of: '@dragon-head',
          on: 'gold',
          in: '#2fb870 scales, gold, gold',
          r: 34,
          at: [256, 212, 400],
        },
        { of: '*slit-eye', in: '#ffb42e', at: [298, 168, 36] },
      ],
    },
    cufar: {
      ribbon: 'SCATTER',
      parts: [
        { of: '@open-treasure-chest', on: 'gold', in: chest, r: 11 },
        ...many(
          { of: '*gem', in: '#1fb868' },
          58,
          '150,196 204,180 258,190 300,206 178,212 232,214',
        ),
        ...many({ of: '*ring', in: '#3fd088', r: 20 }, 54, '222,170 290,186'),
      ],
    },
    lanterna: {
      parts: [
        { of: '1f3ee', in: '#e0201c', share: 0.5 },
        { of: 'M244,456H268V500H244Z', in: 'gold', r: 8 },
      ],
    },
    statuie: {
      parts: [
        { of: '@lotus-flower', in: '#f08ab0', at: [256, 400, 10] },
        { of: '*disc', in: 'gold', r: 20, at: [256, 132, 220] },
        { of: '@meditation', in: '#2fb870', at: [256, 226, 370], r: 44 },
        {
          of: 'M60,394C120,420 392,420 452,394C440,450 400,476 256,478C112,476 72,450 60,394Z',
          in: 'gold',
          r: 20,
        },
        {
          of: 'M256,384L306,400L256,476L206,400ZM140,396L196,402L200,466L150,446ZM372,396L316,402L312,466L362,446Z',
          in: '#c8281e',
          r: 16,
        },
      ],
    },
    inel: {
      parts: [
        { of: '*ring', in: '#2fb870', r: 46, at: [256, 256, 430] },
        { of: 'M212,44H300V140H212ZM212,372H300V468H212Z', in: 'gold hammered', r: 16 },
        ...many({ of: '*gem', in: '#e01830' }, 50, '256,92 256,420'),
      ],
    },
    lingou: {
      parts: [
        {
          of: 'M30,236C70,270 130,286 256,286C382,286 442,270 482,236C490,330 430,410 340,416H172C82,410 22,330 30,236Z',
          in: 'gold',
          r: 60,
        },
        { of: 'M128,232A128,92 0 1 1 384,232A128,92 0 1 1 128,232Z', in: 'gold', r: 70 },
        { of: '=福', at: [256, 350, 1] },
        {
          of: 'M30,236C60,200 90,196 134,210C140,260 372,260 378,210C422,196 452,200 482,236C442,270 382,286 256,286C130,286 70,270 30,236Z',
          in: 'gold',
          r: 16,
        },
      ],
    },
    a: { letter: 'A', parts: [{ of: '1f338', at: [116, 396, 104] }] },
    k: { letter: 'K', in: '#c8201c', parts: [{ of: '1f338', at: [400, 400, 104] }] },
  },
  scene: [
    { sky: ['#0a2c22', '#0f5a40', '#3a9a6a', '#c8e0a0'] },
    { clouds: '#4a9a78', y: [-60, 420] },
    { ridge: '#2a7a58', y: 600, rise: 300 },
    { ridge: '#125038', y: 740, rise: 220 },
    {
      part: {
        of: '@pagoda',
        on: '#3a1a10',
        in: '#1f9a60, #1f9a60, #1f9a60, #c01c1c, #1f9a60, #c01c1c, #c01c1c, #c01c1c, #c01c1c',
        at: [1800, 660, 320],
        r: 10,
      },
    },
    { part: { of: 'M1898,80H1940V1100H1898ZM-30,80H26V1100H-30Z', in: '#b01c1c', r: 24 } },
    { part: { of: '1f3ee', in: '#e0201c', share: 0.4, at: [1780, 250, 170] } },
    { part: { of: '1f3ee', in: '#e0201c', share: 0.4, at: [1868, 360, 120] } },
    { part: { of: '1f3ee', in: '#e0201c', share: 0.4, at: [40, 250, 130] } },
    { glow: '#ff6a2a', at: [1800, 280, 260] },
    { garland: '1fab7', along: '1720,850 1900,820', size: 110 },
    { strew: 'sparks', colour: '#ffd23c', count: 90 },
    { vignette: 0.5 },
  ],
  frame: { band: '#0f6a40', border: 'key', stud: '*ring', desk: '#0a4a2c' },
};
