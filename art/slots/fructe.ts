import type { Game } from '../relief/game.ts';

export const game: Game = {
  name: 'Durarir Izedivi',
  colours: ['#1d0204', '#7e0a14', '#e0242a', '#ffd27a', '#fff3d6'],
  metal: 'gold',
  ribbon: '#c01420',
  plate: { form: 'round', rim: 'gold', field: '#a00c18', pattern: 'rays' },
  card: ['cherry', 'grapes', 'lemon'],
  symbols: {
    cherry: { parts: [{ of: '1f352' }] },
    lemon: { parts: [{ of: '1f34b' }] },
    orange: { parts: [{ of: '1f34a' }] },
    plum: { parts: [{ of: '1f351', in: '#7a2ad8', share: 1 }] },
    grapes: { parts: [{ of: '1f347' }] },
    melon: { parts: [{ of: '1f349' }] },
    seven: { parts: [{ of: '*7', edge: 'gold', in: '#e0101c', r: 26, cut: 'bevel' }] },
    scatter: {
      ribbon: 'SCATTER',
      parts: [
        { of: '@heraldic-sun', in: 'gold', r: 14, at: [256, 206, 420] },
        { of: '*disc', in: '#c01420', r: 20, at: [256, 206, 230] },
        { of: '*diamond', in: '#f04a8a', at: [256, 212, 230] },
      ],
    },
    wild: {
      ribbon: 'WILD',
      parts: [
        { of: '@flame', in: '#ff4a10', r: 40, at: [256, 196, 400] },
        { of: '@flame', in: '#ffb02a', r: 30, at: [256, 250, 260] },
        { of: '@hawk-emblem', on: '#7a1408', in: 'gold', r: 16, at: [256, 214, 400] },
        { of: '*eye', in: '#e01830', at: [268, 116, 26] },
      ],
    },
  },
  reels: { x: 300, y: 199, wide: 1318, high: 624 },
  scene: [
    { sky: ['#3a0408', '#8a0c14', '#b81820', '#5a060c'] },
    { rays: '#ff5a3a', at: [960, 500] },
    { glow: '#ff6a2a', at: [960, 1000, 900] },
    { part: { of: 'M-90,-90H206V1100H-90Z', in: '#a80c18', r: 60 } },
    { part: { of: 'M1714,-90H2010V1100H1714Z', in: '#a80c18', r: 60 } },
    { part: { of: 'M198,-20H212V1100H198ZM1708,-20H1722V1100H1708Z', in: 'gold', r: 6 } },
    { part: { of: '@flame', in: '#ff5a10', r: 40, at: [70, 820, 300] } },
    { part: { of: '@flame', in: '#ff5a10', r: 40, at: [1860, 800, 320], flip: true } },
    { glow: '#ff9a2a', at: [100, 860, 320] },
    { glow: '#ff9a2a', at: [1820, 860, 320] },
    { part: { of: '1f352', at: [104, 250, 180] } },
    { part: { of: '1f34b', at: [140, 480, 150] } },
    { part: { of: '1f351', in: '#7a2ad8', share: 1, at: [60, 610, 170] } },
    { part: { of: '1f349', at: [130, 760, 190] } },
    { part: { of: '*7', edge: 'gold', in: '#e0101c', r: 20, cut: 'bevel', at: [1816, 300, 170] } },
    { part: { of: '1f347', at: [1800, 510, 180] } },
    { part: { of: '1f34a', at: [1860, 660, 150] } },
    { part: { of: '1f34b', at: [1760, 740, 130] } },
    { strew: 'sparks', colour: '#ffb43a', count: 110 },
    { vignette: 0.45 },
  ],
  frame: {
    band: '#b0101c',
    border: 'lamps',
    inlay: '#ffd27a',
    glow: '#ffb43a',
    stud: '2b50',
    desk: '#7a0a14',
    file: 'frame_over',
  },
  extras: {
    start_txt: {
      parts: [
        { of: '~START', edge: '#0a5a20', in: '#ffffff', r: 8, cut: 'bevel', at: [256, 256, 440] },
      ],
    },
  },
  controls: [
    { panel: [420, 100, 1080, 72], in: '#a00c18', rim: 'gold', round: 36 },
    { words: 'DURARIR IZEDIVI', at: [960, 138], high: 58, in: 'gold' },
    { panel: [35, 920, 210, 115], in: '#c01420', rim: 'silver', round: 20 },
    {
      part: {
        of: 'M104,939H176V947H104ZM104,954H176V962H104ZM104,969H176V977H104Z',
        in: 'silver',
        r: 5,
      },
    },
  ],
};
