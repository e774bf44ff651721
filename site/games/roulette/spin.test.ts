import { expect, test } from 'vitest';
import { accelerating, slowingDown } from './spin.ts';

test.each([
  ['accelerates to its top speed', accelerating, 0.45, 1.09, 2.2],
  ['keeps its top speed', accelerating, 2.2, 0, 2.2],
  ['runs down in about five seconds', slowingDown, 2.2, 4.97, 0],
  ['stays at rest', slowingDown, 0, 0, 0],
])('roulette: the wheel %s', (_, way, first, steady, last) => {
  const spin = way(1, first);
  expect(spin.steady).toBeCloseTo(steady, 1);
  expect(spin.speed(steady + 1)).toBeCloseTo(last);
  // The angle must be the integral of the speed.
  let sum = 1;
  for (let s = 0; s < 8; s += 0.001) sum += spin.speed(s + 0.0005) * 0.001;
  expect(spin.angle(8)).toBeCloseTo(sum, 2);
});
