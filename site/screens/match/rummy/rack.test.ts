import { expect, test } from 'vitest';
import { placeAt } from './rack.ts';

test.each([
  ['on the upper shelf', 150, 142, 1],
  ['on the lower shelf', 150, 144, 16],
  ['a little above the rack', 10, -80, 0],
  ['too far above', 10, -81, -1],
  ['a little beside it', 1580, 200, 29],
  ['too far beside it', 1586, 200, -1],
  ['left of the first place', -50, 10, 0],
  ['below', 10, 361, -1],
])('a tile let go %s', (_, x, y, place) => {
  const shelves = { columns: 15, left: 0, step: 103, tops: [6, 150], wide: 94, high: 130 } as const;
  expect(placeAt({ x, y }, shelves)).toBe(place);
});
