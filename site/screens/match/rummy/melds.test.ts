import { expect, test } from 'vitest';
import { largestFit } from './melds.ts';

test.each([
  [[3, 3, 4], 70],
  [Array(12).fill(3), 70],
  [Array(20).fill(4), 50],
  [Array(60).fill(4), 50],
])('melds of %j tiles get the largest width that fits: %i', (lengths, size) => {
  expect(largestFit(lengths, { wide: 1200, high: 440 }, [70, 60, 50])).toBe(size);
});
