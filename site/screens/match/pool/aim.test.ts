import { expect, test } from 'vitest';
import { BiliardEngine } from '../../../../logic/pool/biliard.ts';
import { SnookerEngine } from '../../../../logic/pool/snooker.ts';
import { direction } from '../../../../logic/pool/way.ts';
import { seeded } from '../../../../tests/kit/chance.ts';
import { easiest } from './aim.ts';

const { geo } = BiliardEngine;
const ball = (n: number, x: number, y: number) => ({ n, x, y, in: false });
const cue = { x: 500, y: 400 };

test('a ball in plain sight goes before a nearer one that hides', () => {
  const balls = [ball(9, 600, 400), ball(3, 700, 400), ball(4, 500, 700)];
  expect(easiest(geo, balls, [3, 4], cue)).toEqual(direction(cue, balls[2]));
  expect(easiest(geo, balls, [], cue)).toBeUndefined();
});

test('a ball that hides behind another is reached by way of the cushions', () => {
  const balls = [ball(0, cue.x, cue.y), ball(9, 600, 400), ball(3, 700, 400)];
  const aim = easiest(geo, balls, [3], cue)!;
  const { ev } = BiliardEngine.simulate(balls, aim.x, aim.y, 0.5);
  expect(ev.first).toBe(3);
});

test.each([6, 10, 15])('whoever opens a frame of %i reds without aiming strikes a red', reds => {
  const { Game, simulate, targets, ...snooker } = SnookerEngine;
  const { balls } = Game.newGame([], seeded(1), { reds });
  const aim = easiest(snooker.geo, balls, targets({ phase: 'red', balls }), balls[0])!;
  const { ev } = simulate(balls, aim.x, aim.y, 0.45);
  expect(SnookerEngine.isRed(ev.first)).toBe(true);
});
