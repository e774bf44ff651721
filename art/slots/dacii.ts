import type { Game } from '../relief/game.ts';
import { many } from '../relief/symbol.ts';

const chest = 'wood, wood, gold coins, wood, wood, silver, wood, #d8281e, gold, wood, wood, gold';
const coins = '186,208 232,200 158,226 210,224 258,230 306,236 136,246 182,246 232,252 280,254';

export const game: Game = {
  name: 'Comoara Dacilor',
  colours: ['#1b1238', '#8e3f5e', '#bd6f2c', '#ffc932', '#cf3227'],
  metal: 'bronze',
  ribbon: '#b03a1c',
  plate: { form: 'round', rim: 'bronze', field: '#7a2a14', pattern: 'rays' },
  card: ['decebal', 'lup', 'soare'],
  symbols: {
    decebal: {
      ribbon: 'WILD',
      plate: true,
      parts: [
        { of: '*shoulders', twin: true, in: '#6a3a1c hair', r: 40 },
        { of: '*man', in: '#d08a58, #8a3a34, #3a2410, #2a140a', at: [256, 284, 250] },
        { of: '*beard', in: '#5a2c12 hair', r: 30, at: [256, 390, 260] },
        {
          of: 'M256,340C300,326 336,344 356,384C320,362 290,360 256,356Z',
          twin: true,
          in: '#6a3616 hair',
          r: 10,
        },
        { of: '*cheek-guard', twin: true, in: 'gold hammered', r: 14 },
        { of: '*cap-gold', in: 'gold scales', r: 60, at: [256, 110, 250] },
        { of: '*cap-band', in: 'gold', r: 14, at: [256, 218, 268] },
        ...many({ of: '*gem', in: '#e01830' }, 34, '176,214 256,196 336,214'),
      ],
    },
    soare: {
      ribbon: 'SCATTER',
      parts: [{ of: '@heraldic-sun', on: 'bronze', in: 'gold, #ffb42e', r: 18 }],
    },
    tezaur: {
      parts: [
        { of: '@open-treasure-chest', on: 'bronze', in: chest, r: 11 },
        ...many({ of: '*coin', in: 'gold' }, 66, coins),
        { of: '*gem', in: '#18a06a', at: [250, 222, 50] },
      ],
    },
    lup: { plate: true, parts: [{ of: '@wolf-head', in: 'silver', r: 30, at: [262, 244, 400] }] },
    draco: {
      parts: [
        { of: 'M330,190H354V484H330Z', in: 'wood', r: 12 },
        {
          of: 'M330,136C240,96 140,130 104,220C66,320 116,430 236,452C196,404 186,334 214,284C238,244 290,232 340,236Z',
          in: '#c8281e scales',
          r: 34,
        },
        { of: 'M208,428L292,410L262,440L330,452L254,462L286,500L206,464Z', in: '#e8401e', r: 10 },
        { of: '@wolf-head', on: 'gold', in: 'bronze hammered', r: 26, at: [318, 150, 300] },
      ],
    },
    cupa: {
      parts: [
        {
          of: '@jeweled-chalice',
          on: '#a01a14',
          in: 'gold, gold, gold, gold, #e01830, #e01830, #e01830',
          r: 40,
        },
      ],
    },
    bratari: {
      parts: [
        { of: '*bracelet-back', in: '#8a5a14', r: 14 },
        { of: '*bracelet', in: 'gold twist', r: 18 },
        { of: '*snake-head', in: 'gold', r: 22 },
        { of: '*snake-head', in: 'gold', r: 22, at: [106, 424, 104], turn: 180 },
        ...many({ of: '*gem', in: '#e01830' }, 24, '450,120 104,428'),
      ],
    },
    sica: {
      parts: [
        { of: '*sica-blade', in: 'silver', r: 34 },
        { of: '*sica-grip', in: 'wood', r: 26 },
        { of: '*sica-guard', in: 'gold', r: 12 },
        { of: '*gem', in: '#e01830', at: [92, 444, 56] },
      ],
    },
  },
  scene: [
    { sky: ['#1b1238', '#5a2a5a', '#c8586a', '#ffb46a', '#ffe0a0'] },
    { clouds: '#e08a6a', y: [-80, 460] },
    { ridge: '#8a4a6e', y: 560, rise: 320 },
    { ridge: '#5a2c54', y: 700, rise: 240 },
    {
      part: {
        of: 'M1700,1080V380H1716V344H1746V380H1776V344H1806V380H1836V344H1866V380H1896V344H1940V1080Z',
        in: '#a87a64 blocks',
        r: 14,
      },
    },
    { part: { of: 'M1680,350L1812,150L1944,350Z', in: '#8a3420 scales', r: 40 } },
    { part: { of: 'M1762,470H1862V760L1812,720L1762,760Z', on: 'gold', in: '#b8201c', r: 14 } },
    { part: { of: '@wolf-head', in: 'gold', at: [1812, 570, 84], r: 10 } },
    { ridge: '#241434', y: 860, rise: 90 },
    { part: { of: '@pine-tree', in: '#1c1430', at: [20, 760, 380], r: 10 } },
    { strew: 'sparks', colour: '#ffb03a', count: 80 },
    { vignette: 0.55 },
  ],
  frame: { band: '#5a2210', border: 'rope', stud: '*daisy', desk: '#4a1e12' },
};
