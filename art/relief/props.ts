import type { Layer } from './scene.ts';

// Things that stand in several scenes.

export const torch = (x: number, y: number): Layer[] => [
  { part: { of: `M${x - 13},${y}H${x + 13}L${x + 6},${y + 120}H${x - 6}Z`, in: 'wood', r: 8 } },
  {
    part: {
      of: `M${x - 20},${y - 14}H${x + 20}L${x + 13},${y + 16}H${x - 13}Z`,
      in: 'bronze',
      r: 8,
    },
  },
  { part: { of: '@flame', in: '#ff7a14', r: 20, at: [x, y - 48, 84] } },
  { part: { of: '@flame', in: '#ffd04a', r: 14, at: [x + 2, y - 36, 48] } },
  { glow: '#ff9a2a', at: [x, y - 40, 170] },
];
