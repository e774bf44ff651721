import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

export const game: Game = {
  name: 'Comorile Egiptului',
  colours: ['#0a1240', '#1f4bb8', '#33cdbf', '#ffc932', '#e2bd7c'],
  metal: 'gold',
  ribbon: '#1f4bb8',
  plate: { form: 'cartouche', rim: 'gold', field: '#163a9a', pattern: 'grid' },
  card: ['cleo', 'scarab', 'eye'],
  symbols: {
    cleo: {
      ribbon: 'WILD',
      plate: true,
      parts: [
        { of: '*hair-back', twin: true, in: 'hair', r: 40 },
        { of: '*neck', in: '#c88a58', r: 40 },
        { of: '*wide-collar', twin: true, on: 'gold', in: '#1f9ac8', r: 20 },
        { of: '*woman', in: '#dca06c, #b02a2e, #2a5a3a, #0a0608', at: [256, 268, 260] },
        { of: '*hair-bob', twin: true, in: 'hair', r: 30 },
        { of: '*royal-band', twin: true, in: 'gold', r: 12 },
        { of: '*cobra', in: 'gold scales', r: 16 },
        ...many({ of: '*gem', in: '#18b8a8' }, 30, '180,146 332,146'),
        { of: '*gem', in: '#e01830', at: [256, 92, 26] },
      ],
    },
    eye: {
      ribbon: 'SCATTER',
      parts: [
        { of: '*disc', in: '#f0701e', at: [256, 210, 300], r: 90 },
        { of: '@eye-of-horus', on: 'gold', in: '#1f5ad8', at: [256, 214, 430], r: 14 },
        { of: '*eye', in: '#18b8a8', at: [204, 226, 72] },
      ],
    },
    pharaoh: {
      parts: [
        { of: '*wide-collar', twin: true, on: 'gold', in: '#1f9ac8', r: 20 },
        { of: '*royal-cloth', twin: true, in: 'gold', r: 40 },
        { of: '*royal-stripes', twin: true, in: '#1f4bb8', r: 12 },
        { of: '*man', in: '#e8b040, #b87818, #1a2a5a, #1f3a9a', at: [256, 274, 260] },
        { of: '*royal-band', twin: true, in: 'gold', r: 12 },
        { of: 'M236,396H276L268,484H244Z', in: '#1f4bb8 laced', r: 12 },
        { of: '*cobra', in: 'gold scales', r: 16 },
      ],
    },
    anubis: {
      plate: true,
      parts: [
        {
          of: '@anubis',
          on: 'gold',
          in: '#1a1c30, gold, #1f5ad8, #1a1c30, #1a1c30, gold, #1f5ad8, gold',
          at: [262, 246, 400],
          r: 30,
        },
        { of: '*eye', in: '#ffb42e', at: [306, 206, 30] },
      ],
    },
    sphinx: {
      parts: [
        {
          of: '@egyptian-sphinx',
          on: '#6a3c14',
          in: '#d8a860 rock, #d8a860 rock, #e8bc78, #1f4bb8, #c89048, #1f4bb8, #c89048',
          r: 26,
        },
      ],
    },
    pyramid: {
      parts: [
        { of: '*disc', in: '#ff6a1e', at: [356, 190, 230], r: 70 },
        { of: '*pyramid-lit', in: '#f0c070 blocks', r: 12, cut: 'bevel' },
        { of: '*pyramid-dark', in: '#a86a30 blocks', r: 12, cut: 'bevel' },
        { of: 'M252,76L222,124L260,136L290,118Z', in: 'gold', r: 10 },
      ],
    },
    scarab: {
      parts: [
        {
          of: '@gold-scarab',
          on: 'gold',
          in: '#1f5ad8, #1f5ad8, #18b8a8, #1f5ad8, gold',
          r: 40,
        },
        { of: '*gem', in: '#e01830', at: [256, 78, 54] },
      ],
    },
    ankh: {
      parts: [
        { of: '*ankh', on: 'gold', in: 'gold', r: 26 },
        {
          of: 'M230,340H282V458H230ZM108,282H218V306H108ZM294,282H404V306H294Z',
          in: '#1f5ad8',
          r: 12,
        },
        { of: '*gem', in: '#e01830', at: [256, 294, 64] },
      ],
    },
  },
  scene: [
    { sky: ['#0a1240', '#2a2a7a', '#9a4a7a', '#f08a4a', '#ffd890'] },
    { strew: 'sparks', colour: '#ffffff', count: 60 },
    { sun: '#ff7a2a', at: [1690, 600, 130] },
    { clouds: '#d0706a', y: [300, 620] },
    { part: { of: 'M1480,800L1700,420L1760,830Z', in: '#e8a860 blocks', r: 16 } },
    { part: { of: 'M1700,420L1960,790L1760,830Z', in: '#8a4a3a blocks', r: 16 } },
    { part: { of: '@palm-tree', in: '#1c3a3a', at: [1850, 560, 330], r: 12 } },
    { ridge: '#b8743a', y: 830, rise: 60 },
    { part: { of: 'M-60,120H58V900H-60Z', in: '#c89050 blocks', r: 20 } },
    {
      part: {
        of: '@anubis',
        on: 'gold',
        in: '#1a1c30, gold, #1f5ad8',
        at: [1830, 760, 170],
        r: 16,
      },
    },
    { strew: 'sparks', colour: '#ffc932', count: 60 },
    { vignette: 0.5 },
  ],
  frame: { band: '#163a9a', border: 'lotus', stud: '@gold-scarab', desk: '#122c6e' },
};
