import type { Game } from '../relief/game.ts';

export const game: Game = {
  name: 'Templul Atlantidei',
  colours: ['#04222e', '#0b6f7a', '#35d0c0', '#ffc932', '#eafff6'],
  metal: 'gold',
  letters: '#0b9a8f',
  ribbon: '#0b7a80',
  plate: { form: 'arch', rim: 'gold', field: '#0a5a66', pattern: 'waves' },
  card: ['poseidon', 'trident', 'perla'],
  symbols: {
    trident: {
      ribbon: 'WILD',
      parts: [
        { of: '*disc', in: '#0fb0a8', r: 40, at: [256, 208, 250] },
        { of: '@trident', on: '#eafff6', in: 'gold', r: 18, turn: -135, at: [256, 236, 450] },
        { of: '*gem', in: '#18c8f0', at: [256, 262, 70] },
      ],
    },
    perla: {
      ribbon: 'SCATTER',
      parts: [
        {
          of: '@ionic-column',
          in: '#e8f4ea, #e8f4ea, gold, gold, gold',
          at: [256, 300, 290],
          r: 16,
        },
        { of: '*pearl', at: [256, 116, 200] },
      ],
    },
    poseidon: {
      plate: true,
      parts: [
        { of: '*hair-long', twin: true, in: '#e0f0ec hair', r: 40 },
        { of: '*shoulders', twin: true, in: '#0fa098 scales', r: 40 },
        { of: '*man', in: '#e0a878, #a05048, #1a7a8a, #c8d8d4', at: [256, 270, 244] },
        { of: '*hair-sides', twin: true, in: '#f4fcf8 hair', r: 20 },
        { of: '*beard', in: '#eaf6f2 hair', r: 34 },
        { of: '*moustache', twin: true, in: '#ffffff hair', r: 10 },
        { of: '*crown', twin: true, in: 'gold', r: 24, at: [256, 92, 240] },
        { of: '*gem', in: '#18b8f0', at: [256, 128, 40] },
      ],
    },
    amfora: {
      parts: [
        { of: '@amphora', in: '#d8662a, gold, gold', r: 70 },
        {
          of: 'M152,196C210,222 302,222 360,196L370,244C310,268 202,268 142,244Z',
          in: '#1c1a2a',
          r: 6,
        },
        { of: '@wave-crest', in: 'gold', at: [200, 232, 46], r: 5 },
        { of: '@wave-crest', in: 'gold', at: [256, 236, 46], r: 5 },
        { of: '@wave-crest', in: 'gold', at: [312, 232, 46], r: 5 },
        { of: 'M206,376H306L298,402H214Z', in: '#1c1a2a', r: 6 },
      ],
    },
    calut: {
      plate: true,
      parts: [
        {
          of: '@seahorse',
          on: 'gold',
          in: '#2fd0b8 scales, #ffc932',
          r: 30,
          flip: true,
          at: [256, 246, 410],
        },
      ],
    },
    cristal: {
      parts: [
        { of: '@crystal-cluster', in: '#1fd8f0', r: 26, cut: 'bevel' },
        { of: '*gem', in: '#eafff6', at: [256, 256, 90] },
      ],
    },
    A: { letter: 'A', parts: [{ of: '1f41a', at: [120, 400, 110] }] },
    K: { letter: 'K', in: '#e87a1a', parts: [{ of: '2b50', in: '#ff8a5a', at: [392, 404, 100] }] },
  },
  scene: [
    { sky: ['#2ae0c8', '#0fa0a0', '#0a6070', '#05303e'] },
    { rays: '#e0fff0', at: [1500, -200] },
    { ridge: '#0a6670', y: 620, rise: 160 },
    {
      part: { of: '@greek-temple', in: '#b8d8c8', at: [1620, 640, 420], r: 14 },
      haze: ['#0a7a84', 0.5],
    },
    { part: { of: 'M1752,330H1872V1100H1752Z', in: '#c8e0d0', r: 50 } },
    {
      part: {
        of: 'M1772,330H1782V1100H1772ZM1796,330H1806V1100H1796ZM1820,330H1830V1100H1820ZM1844,330H1854V1100H1844Z',
        in: '#7aa8a0',
        r: 5,
      },
    },
    {
      part: {
        of: '@ionic-column',
        on: '#9ac0b0',
        in: '#e0f0e0, #c8e0d0, gold, gold, gold',
        at: [1812, 300, 210],
        r: 14,
      },
    },
    { part: { of: 'M-40,240H54V1100H-40Z', in: '#a8c8bc', r: 40 } },
    { part: { of: '@algae', in: '#1f9a5a', at: [1880, 740, 230], r: 12 } },
    { part: { of: '@coral', in: '#ff7a4a', at: [1750, 800, 180], r: 10 } },
    { part: { of: '@algae', in: '#1f9a5a', at: [40, 800, 200], r: 12 } },
    { strew: 'bubbles', colour: '#d0fff4', count: 90 },
    { strew: 'sparks', colour: '#ffd86a', count: 40 },
    { vignette: 0.5 },
  ],
  frame: { band: '#0a6a70', border: 'key', stud: '2b50', desk: '#08525c' },
};
