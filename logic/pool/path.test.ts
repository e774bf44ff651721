/*
 * Checks the distances that `ray` returns and the sense in which `turned` rotates.
 */
import { expect, test } from 'vitest';
import { geo } from './biliard/table.ts';
import { ray, turned } from './path.ts';

const ball = (n: number, x: number, y: number) => ({ n, x, y, in: false });
const cue = { x: 500, y: 400 };
const right = { x: 1, y: 0 };

// Contact comes two radii, 46, before the ball's centre. A ball 47 aside is missed, so the way
// ends at the right cushion: 1640 − 23 − 500 = 1117.
test.each([
  ['into a ball', [ball(3, 800, 400)], right, 300 - 46, 3],
  ['into the nearer of two balls', [ball(3, 800, 400), ball(4, 700, 400)], right, 200 - 46, 4],
  ['past a ball too far from its path', [ball(3, 800, 447)], right, 1640 - 23 - 500, undefined],
  ['to the cushion, with a ball behind it', [ball(3, 300, 400)], right, 1117, undefined],
  ['up to the top cushion', [], { x: 0, y: -1 }, 400 - 129, undefined],
])('the cue ball rolls %s', (_, balls, aim, way, hit) => {
  const met = ray(geo, balls, cue, aim);
  expect(met.t).toBeCloseTo(way, 9);
  expect(met.hit?.n).toBe(hit);
});

// Clockwise as seen on screen, because y grows downwards.
test('a positive angle turns the aim clockwise', () => {
  expect(turned(right, Math.PI / 2).y).toBeCloseTo(1);
});
