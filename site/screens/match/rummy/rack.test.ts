import { expect, test } from 'vitest';
import { positionAt } from './rack.ts';

test.each([
  ['on the upper shelf', 150, 142, 1],
  ['on the lower shelf', 150, 144, 16],
  ['a little above the rack', 10, -80, 0],
  ['too far above the rack', 10, -81, -1],
  ['a little beside the rack', 1580, 200, 29],
  ['too far beside the rack', 1586, 200, -1],
  ['left of the first place', -50, 10, 0],
  ['too far below the rack', 10, 361, -1],
])('a tile dropped %s, at (%i, %i), gets position %i', (_, x, y, position) => {
  const shelves = { columns: 15, left: 0, step: 103, tops: [6, 150], wide: 94, high: 130 } as const;
  expect(positionAt({ x, y }, shelves)).toBe(position);
});
