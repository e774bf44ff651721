import type { Game } from '../relief/game.ts';

export const game: Game = {
  name: 'Rere Rudoz',
  colours: ['#0a120a', '#24361c', '#6f9a1a', '#c6f03c', '#8a5aa8'],
  metal: 'iron',
  ribbon: '#5a8a14',
  plate: { form: 'arch', rim: 'iron', field: '#24401c', pattern: 'grid' },
  card: ['zombie', 'grave', 'lantern'],
  symbols: {
    zombie: {
      ribbon: 'WILD',
      plate: true,
      parts: [
        { of: '*shoulders', twin: true, in: '#4a3a5a', r: 40 },
        { of: '*ear', twin: true, in: '#6a9a3a', r: 14, at: [256, 256, 240] },
        { of: '*man', in: '#a8d45a, #5a3a3a, #d8c81a, #1a240c', at: [256, 270, 256] },
        { of: '*hair-wild', in: '#2a2430 hair', r: 20, at: [256, 160, 250] },
        { of: '1f9e0', at: [286, 92, 130] },
        {
          of: 'M196,300L236,318L232,328L192,310ZM206,294L214,298L206,322L198,318ZM222,300L230,304L222,328L214,324Z',
          in: '#3a1418',
          r: 4,
        },
        {
          of: 'M232,346H244V362H232ZM248,346H260V368H248ZM266,346H278V358H266Z',
          in: '#f0e8b0',
          r: 4,
        },
      ],
    },
    grave: {
      ribbon: 'SCATTER',
      parts: [
        { of: 'M130,400V150C130,50 382,50 382,150V400Z', in: '#8a8c98 rock', r: 40 },
        { of: '~RIP', in: '#24262e', at: [256, 170, 150], r: 6 },
        { of: 'M170,236H342V248H170ZM190,266H322V278H190Z', in: '#24262e', r: 4 },
        {
          of: 'M70,380C110,340 150,370 190,350C240,330 300,370 340,350C390,336 420,350 446,384V420H70Z',
          in: '#4a7a1a hair',
          r: 20,
        },
        { of: '@raise-zombie', in: '#8ab84a, #4a3a1c', at: [380, 310, 170], r: 14 },
      ],
    },
    brain: { parts: [{ of: '1f9e0' }] },
    barrel: {
      parts: [
        { of: '@oil-drum', on: '#1a1c10', in: '#e0b01a, #e0b01a, #e0b01a, #8af01a', r: 40 },
        { of: '*disc', in: '#1c1c14', r: 12, at: [256, 280, 160] },
        { of: '@radioactive', in: '#ffd21a', at: [256, 280, 130], r: 8 },
        {
          of: 'M300,70C330,90 340,80 372,80L372,150C372,180 350,180 350,150C350,120 330,130 330,160V210C330,236 304,236 304,210Z',
          in: '#8af01a',
          r: 16,
        },
      ],
    },
    skull: {
      parts: [
        { of: '1f480', in: '#e0d8a8', share: 0.5 },
        { of: '*slit-eye', in: '#b8f03a', at: [172, 246, 84] },
        {
          of: 'M300,60L316,110L298,130L322,170L316,176L288,134L304,112L288,66Z',
          in: '#2a2418',
          r: 3,
        },
      ],
    },
    lantern: {
      parts: [
        { of: 'M150,130H362V370H150Z', in: '#c8f03a', r: 60 },
        { of: '@old-lantern', in: 'iron, iron, iron, #c8f03a, #c8f03a, iron', r: 18 },
      ],
    },
    shovel: {
      parts: [
        { of: 'M240,20H272V300H240Z', in: 'wood', r: 18, at: [350, 150, 300], turn: 38 },
        { of: 'M190,20H322V54H190Z', in: 'wood', r: 16, at: [440, 38, 110], turn: 38 },
        {
          of: 'M150,250H236V210H276V250H362V400C330,450 290,480 256,494C222,480 182,450 150,400Z',
          in: 'silver hammered',
          r: 40,
          at: [176, 346, 290],
          turn: 38,
        },
        {
          of: 'M240,210H272V330L256,350L240,330Z',
          in: 'iron',
          r: 12,
          at: [204, 312, 130],
          turn: 38,
        },
      ],
    },
    axe: {
      parts: [
        {
          of: 'M272,40H322C326,180 332,330 348,470C336,484 286,484 276,470C268,330 268,180 272,40Z',
          in: 'wood',
          r: 26,
        },
        {
          of: 'M344,84H262C214,84 150,58 108,26C70,110 70,220 108,304C150,272 214,222 262,222H344C360,222 360,84 344,84Z',
          in: 'silver hammered',
          r: 34,
        },
        {
          of: 'M108,26C70,110 70,220 108,304C126,290 138,282 150,272C132,250 168,236 150,210C186,190 146,170 166,146C138,128 172,104 146,88C162,70 130,50 108,26Z',
          in: '#b01018',
          r: 14,
        },
        { of: 'M284,104H312V132H284ZM284,174H312V202H284Z', in: 'iron', r: 10 },
      ],
    },
  },
  scene: [
    { sky: ['#0a120a', '#1c3018', '#4a6a1c', '#a8c84a'] },
    { glow: '#c6f03c', at: [1780, 280, 380] },
    { part: { of: '1f315', in: '#c8e05a', at: [1786, 260, 150] } },
    { clouds: '#4a6a2a', y: [160, 640] },
    { ridge: '#2a401c', y: 720, rise: 120 },
    { part: { of: '@dead-wood', in: '#141c10', at: [1850, 560, 420], r: 10 } },
    { part: { of: '@dead-wood', in: '#141c10', at: [10, 560, 420], r: 10, flip: true } },
    { ridge: '#1a2a12', y: 830, rise: 60 },
    { part: { of: '@tombstone', in: '#6a7060 rock', at: [1750, 770, 130], r: 20 } },
    { part: { of: '@hasty-grave', in: 'wood, wood, #3a4a1c, wood', at: [1866, 780, 150], r: 12 } },
    { part: { of: '@raise-zombie', in: '#7aa83a, #2a3a14', at: [1790, 860, 130], r: 12 } },
    { clouds: '#8aa84a', y: [680, 1040] },
    { strew: 'sparks', colour: '#c6f03c', count: 90 },
    { vignette: 0.55 },
  ],
  frame: { band: '#2a3a1c', border: 'bones', inlay: '#e0d8b0', stud: '1f480', desk: '#24321a' },
};
