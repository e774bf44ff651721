import { expect, test } from 'vitest';
import { BiliardEngine } from '../../../../logic/pool/biliard.ts';
import { SnookerEngine } from '../../../../logic/pool/snooker.ts';
import { seeded } from '../../../../tests/kit/chance.ts';
import { easiest, ray, turned } from './aim.ts';

const { geo } = BiliardEngine;
const ball = (n: number, x: number, y: number) => ({ n, x, y, in: false });
const cue = { x: 500, y: 400 };
const right = { x: 1, y: 0 };

test.each([
  ['full into a ball', [ball(3, 800, 400)], right, 300 - 46, 3],
  ['the nearer of two', [ball(3, 800, 400), ball(4, 700, 400)], right, 200 - 46, 4],
  ['past a ball that is too far aside', [ball(3, 800, 447)], right, 1640 - 23 - 500, undefined],
  ['to the cushion, with a ball behind', [ball(3, 300, 400)], right, 1117, undefined],
  ['up to the top cushion', [], { x: 0, y: -1 }, 400 - 129, undefined],
])('the cue ball rolls %s', (_, balls, aim, way, hit) => {
  const met = ray(geo, balls, cue, aim);
  expect(met.t).toBeCloseTo(way, 9);
  expect(met.hit?.n).toBe(hit);
});

test('a ball in plain sight goes before a nearer one that hides', () => {
  const balls = [ball(9, 600, 400), ball(3, 700, 400), ball(4, 500, 700)];
  expect(easiest(geo, balls, [3, 4], cue)).toBe(balls[2]);
  expect(easiest(geo, balls, [3], cue)).toBe(balls[1]);
  expect(easiest(geo, balls, [], cue)).toBeUndefined();
});

test.each([6, 10, 15])('whoever opens a frame of %i reds without aiming strikes a red', reds => {
  const { Game, simulate, targets, ...snooker } = SnookerEngine;
  const { balls } = Game.newGame([], seeded(1), { reds });
  const at = easiest(snooker.geo, balls, targets({ phase: 'red', balls }), balls[0])!;
  const { ev } = simulate(balls, at.x - balls[0].x, at.y - balls[0].y, 0.45);
  expect(SnookerEngine.isRed(ev.first)).toBe(true);
});

test('a positive angle turns the aim clockwise on the screen', () => {
  expect(turned(right, Math.PI / 2).y).toBeCloseTo(1);
});
