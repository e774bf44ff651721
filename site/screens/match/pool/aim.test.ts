import { expect, test } from 'vitest';
import { BiliardEngine } from '../../../../logic/pool/biliard.ts';
import { direction } from '../../../../logic/pool/path.ts';
import { SnookerEngine } from '../../../../logic/pool/snooker.ts';
import { seeded } from '../../../../tests/kit/chance.ts';
import { easiestAim } from './aim.ts';

const { geo } = BiliardEngine;
const ball = (n: number, x: number, y: number) => ({ n, x, y, in: false });
const cue = { x: 500, y: 400 };

test('aims at a fully visible ball rather than at a nearer hidden one', () => {
  const balls = [ball(9, 600, 400), ball(3, 700, 400), ball(4, 500, 700)];
  expect(easiestAim(geo, balls, [3, 4], cue)).toEqual(direction(cue, balls[2]));
  expect(easiestAim(geo, balls, [], cue)).toBeUndefined();
});

test('aims off the cushions at a hidden ball', () => {
  const balls = [ball(0, cue.x, cue.y), ball(9, 600, 400), ball(3, 700, 400)];
  const aim = easiestAim(geo, balls, [3], cue)!;
  const { ev } = BiliardEngine.simulate(balls, aim.x, aim.y, 0.5);
  expect(ev.first).toBe(3);
});

test.each([6, 10, 15])('snooker: the automatic first aim hits a red (%i reds)', reds => {
  const { Game, simulate, targets, ...snooker } = SnookerEngine;
  const { balls } = Game.newGame([], seeded(1), { reds });
  const aim = easiestAim(snooker.geo, balls, targets({ phase: 'red', balls }), balls[0])!;
  const { ev } = simulate(balls, aim.x, aim.y, 0.45);
  expect(SnookerEngine.isRed(ev.first)).toBe(true);
});
