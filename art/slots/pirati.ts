import type { Game } from '../relief/game.ts';

const planks = 'wood, wood, iron, iron, wood';

export const game: Game = {
  name: 'Comoara Piraților',
  colours: ['#2a1220', '#8c3b2e', '#e8843c', '#ffc932', '#2b6f86'],
  metal: 'gold',
  ribbon: '#a8281e',
  plate: { form: 'round', rim: 'wood', field: '#1f5a70', pattern: 'waves' },
  card: ['pirate', 'parrot', 'chest'],
  symbols: {
    rum: {
      parts: [
        { of: '@barrel', on: '#2a1206', in: planks, r: 30 },
        { of: '*disc', in: 'gold', r: 14, at: [256, 262, 130] },
        { of: '~RUM', in: '#5a1a10', at: [256, 262, 96], r: 6 },
      ],
    },
    claw: { parts: [{ of: '@pirate-hook', on: 'gold', in: 'wood, silver, gold', r: 26 }] },
    cannon: {
      parts: [
        {
          of: '@pirate-cannon',
          on: '#1a0c08',
          in: 'wood, bronze, bronze, bronze, iron, iron, gold, iron, iron, #e8d0a0',
          r: 26,
        },
      ],
    },
    swords: {
      parts: [
        { of: '@crossed-sabres', on: 'gold', in: 'silver, silver, gold, #a8281e, #a8281e', r: 20 },
      ],
    },
    parrot: {
      plate: true,
      parts: [
        { of: '*parrot-body', in: '#e0201c scales', r: 50 },
        { of: '*parrot-wing', in: '#1f8ac8 scales', r: 24 },
        {
          of: '@parrot-head',
          without: 0,
          on: '#1a0a10',
          in: '#f0e4d0, #e0201c, #2a2430',
          at: [262, 240, 400],
          r: 40,
        },
        { of: '*eye', in: '#f0c040', at: [236, 176, 64] },
      ],
    },
    chest: {
      parts: [
        {
          of: '@chest',
          on: 'gold',
          in: 'wood, wood, gold, gold, gold, gold, wood, wood, gold, gold, gold, gold',
          r: 22,
        },
        { of: '*gem', in: '#e01830', at: [256, 162, 60] },
      ],
    },
    pirate: {
      plate: true,
      parts: [
        { of: '*shoulders', twin: true, in: '#8a1a1e', r: 40 },
        { of: '*man', in: '#d8925e, #9a3a34, #3a2410, #1a0c08', at: [256, 280, 244] },
        { of: '*beard', in: '#1c100e hair', r: 34 },
        { of: '*moustache', twin: true, in: '#2a1814 hair', r: 10 },
        { of: '*patch-strap', in: '#120a0e', r: 5 },
        { of: '*eye-patch', in: '#16101a', r: 20, at: [294, 270, 60] },
        { of: '*bandana', twin: true, in: '#c8201c', r: 30, at: [256, 170, 250] },
        { of: '*pirate-brim', twin: true, in: '#2a1c24', r: 40, at: [256, 128, 420] },
        { of: '*pirate-edge', twin: true, in: 'gold', r: 8, at: [256, 178, 424] },
        { of: '@skull-crossed-bones', in: '#f4ead8', r: 10, at: [256, 112, 110] },
      ],
    },
    flag: {
      ribbon: 'SCATTER',
      parts: [
        { of: 'M92,30H112V420H92Z', in: 'wood', r: 10 },
        {
          of: 'M112,50C200,10 290,110 440,50C420,150 430,240 446,330C320,380 220,280 112,336Z',
          in: '#1c1420',
          r: 24,
        },
        { of: '@skull-crossed-bones', in: '#f4ead8', r: 20, at: [276, 196, 220] },
        { of: '*disc', in: 'gold', r: 20, at: [102, 30, 44] },
      ],
    },
  },
  scene: [
    { sky: ['#3a1a3a', '#a83a3a', '#f0803a', '#ffd27a'] },
    { clouds: '#e8785a', y: [-80, 460] },
    { sun: '#ff8a2a', at: [1730, 560, 110] },
    { ridge: '#2b6f86', y: 690, rise: 20 },
    { ridge: '#1c4a60', y: 740, rise: 24 },
    {
      part: {
        of: '@caravel',
        on: '#3a1a10',
        in: '#5a2a14, #f4dcb0, #f4dcb0, #f4dcb0, #c8201c',
        at: [1800, 560, 240],
        r: 12,
      },
    },
    { part: { of: 'M1860,60H1900V1100H1860Z', in: 'wood', r: 20 } },
    {
      part: {
        of: 'M1700,150L1876,96L1880,110L1704,166ZM1720,1000L1870,300L1878,302L1730,1004ZM1940,900L1886,300L1894,298L1950,890Z',
        in: '#c8a06a twist',
        r: 6,
      },
    },
    {
      part: {
        of: 'M1660,800H1940V830H1660ZM1700,830H1724V900H1700ZM1780,830H1804V900H1780Z',
        in: 'wood',
        r: 12,
      },
    },
    { part: { of: '@ship-wheel', on: 'gold', in: 'wood', at: [1800, 760, 190], r: 12 } },
    { part: { of: 'M-30,60H30V1100H-30Z', in: 'wood', r: 20 } },
    { part: { of: '@barrel', on: '#2a1206', in: planks, at: [34, 800, 130], r: 16 } },
    { strew: 'sparks', colour: '#ffc95a', count: 70 },
    { vignette: 0.5 },
  ],
  frame: { band: '#5a2a14', border: 'rope', stud: '@anchor', desk: '#4a2010' },
};
