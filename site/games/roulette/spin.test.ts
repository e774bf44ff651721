import { expect, test } from 'vitest';
import { driven, runningOut } from './spin.ts';

test.each([
  ['accelerates to its top speed', driven, 0.45, 1.09, 2.2],
  ['keeps its top speed', driven, 2.2, 0, 2.2],
  ['runs down in about five seconds', runningOut, 2.2, 4.97, 0],
  ['stays at rest', runningOut, 0, 0, 0],
])('roulette: the wheel %s', (_, way, first, steady, last) => {
  const spin = way(1, first);
  expect(spin.steady).toBeCloseTo(steady, 1);
  expect(spin.speed(steady + 1)).toBeCloseTo(last);
  // The angle must be the integral of the speed.
  let sum = 1;
  for (let s = 0; s < 8; s += 0.001) sum += spin.speed(s + 0.0005) * 0.001;
  expect(spin.angle(8)).toBeCloseTo(sum, 2);
});
