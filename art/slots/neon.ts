import type { Game } from '../relief/game.ts';

const chip = (colour: string, x: number, y: number) => [
  {
    of: '@token',
    on: '#0a0420',
    in: `${colour}, ${colour}`,
    at: [x, y, 236] as [number, number, number],
    r: 20,
  },
  { of: '*star', in: '#ffffff', at: [x, y - 16, 56] as [number, number, number], r: 10 },
];

export const game: Game = {
  name: 'Deva Virud 2099',
  colours: ['#070318', '#2a1470', '#ff2fc4', '#22e6ff', '#ffc932'],
  metal: '#c83af0',
  letters: '#22e6ff',
  neon: '#22e6ff',
  ribbon: '#c81ad0',
  plate: { form: 'hexagon', rim: '#22b8f0', field: '#2a1470', pattern: 'grid' },
  card: ['masina', 'diamant', 'casti'],
  symbols: {
    diamant: { ribbon: 'WILD', parts: [{ of: '*diamond', in: '#f03ad8' }] },
    bitcoin: {
      ribbon: 'SCATTER',
      parts: [
        { of: '*disc', in: '#f08a1a', r: 30, at: [256, 206, 380] },
        { of: '*disc', in: '#2a1470', r: 10, at: [256, 206, 300], cut: 'bevel' },
        {
          of: 'M222,100H244V140H222ZM268,100H290V140H268ZM222,276H244V316H222ZM268,276H290V316H268Z',
          in: '#ffc932',
          r: 8,
        },
        { of: '~B', in: '#ffc932', at: [258, 208, 172], r: 14 },
      ],
    },
    masina: {
      parts: [
        { of: '*car-fire', in: '#22e6ff', r: 20 },
        { of: '*car-thruster', in: '#2a1470', r: 12 },
        { of: '*car-body', in: '#f02ac0', r: 50 },
        { of: '*car-window', in: '#22c8ff', r: 14 },
        { of: 'M440,262L474,270L472,292L444,288Z', in: '#fff2a0', r: 8 },
        { of: 'M60,286H440V296H60Z', in: '#22e6ff', r: 4 },
      ],
    },
    casti: {
      parts: [
        {
          of: '@headphones',
          in: '#f02ac0, #f02ac0, #8a3af8, #22c8ff, #22c8ff, #22e6ff, #22e6ff',
          r: 26,
        },
        {
          of: 'M206,270H218V330H206ZM230,240H242V360H230ZM254,210H266V390H254ZM278,250H290V350H278ZM302,280H314V320H302Z',
          in: '#22e6ff',
          r: 6,
        },
      ],
    },
    jetoane: {
      parts: [
        ...chip('#8a3af8', 190, 388),
        ...chip('#f02ac0', 190, 330),
        ...chip('#22a8f0', 190, 272),
        ...chip('#f02ac0', 330, 368),
        ...chip('#8a3af8', 330, 310),
        ...chip('#f08a1a', 330, 192),
      ],
    },
    zaruri: {
      parts: [
        {
          of: '@rolling-dices',
          on: '#ffffff',
          in: '#22b0f0, #1a8ad8, #d81ab0, #ff4ad8, #4ad0ff, #f02ac0',
          r: 18,
        },
      ],
    },
    a: { letter: 'A', in: '#ff2fc4' },
    sapte: { letter: '7', in: '#ffc932' },
  },
  scene: [
    { sky: ['#070318', '#1a0a4a', '#5a1a8a', '#d02aa0'] },
    { strew: 'sparks', colour: '#a0e8ff', count: 80 },
    { sun: '#ff3ab0', at: [1760, 470, 140] },
    {
      part: {
        of: 'M1690,420H1760V1100H1690ZM1776,330H1850V1100H1776ZM1866,240H1940V1100H1866Z',
        in: '#1c1050',
        r: 10,
      },
    },
    ...['1702,450', '1790,360', '1880,270'].flatMap((at, i) => {
      const [x, y] = at.split(',').map(Number);
      const windows = Array.from({ length: 17 }, (_, row) =>
        [0, 1, 2]
          .map(n => ((row * 7 + n * 5 + i) % 4 ? `M${x + n * 16},${y + row * 26}h9v13h-9Z` : ''))
          .join(''),
      ).join('');
      return [{ part: { of: windows, in: ['#22e6ff', '#ff5ad8', '#ffd23c'][i], r: 3 } }];
    }),
    { part: { of: 'M-20,300H56V1100H-20Z', in: '#1c1050', r: 10 } },
    {
      part: {
        of: Array.from(
          { length: 20 },
          (_, row) => `M8,${330 + row * 26}h12v13h-12ZM32,${330 + row * 26}h12v13h-12Z`,
        ).join(''),
        in: '#22e6ff',
        r: 3,
      },
    },
    { glow: '#22c8ff', at: [1820, 860, 300] },
    { glow: '#ff2fc4', at: [20, 860, 300] },
    { strew: 'sparks', colour: '#22e6ff', count: 60 },
    { vignette: 0.45 },
  ],
  frame: {
    band: '#1a0a48',
    border: 'tube',
    inlay: '#22e6ff',
    glow: '#22e6ff',
    stud: '*diamond',
    desk: '#1c0c50',
  },
};
