/*
 * Guards the shot simulation, whose results must be repeatable to the last bit. The small cases
 * place a few balls by hand and check events, frames, limits and pockets. The last test plays a
 * chain of shots in both games, each starting from the outcome of the one before, and compares a
 * hash of all outcomes, so a single rounding difference anywhere makes it fail.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { geo, simulate } from './biliard/table.ts';
import { BiliardEngine } from './biliard.ts';
import { type PoolBall, poolTable } from './physics.ts';
import { SnookerEngine } from './snooker.ts';

const ball = (n: number, x: number, y: number): PoolBall => ({ n, x, y, in: false });

test('replaying a shot gives exactly the same result, and the given list of balls stays unchanged', () => {
  const balls = [ball(0, 491, 440), ball(1, 1257, 443), ball(9, 1298, 470), ball(2, 1300, 420)];
  const before = structuredClone(balls);
  const frames: PoolBall[][] = [];
  const shot = simulate(balls, 3, 0.01, 0.9, list => frames.push(list.map(b => ({ ...b }))));
  expect(balls).toEqual(before);
  // The direction is twice as long but normalised by the simulation, so only the angle counts.
  expect(simulate(JSON.parse(JSON.stringify(balls)), 6, 0.02, 0.9)).toEqual(shot);
  // One frame every 12 steps, plus the final call after the loop: a shot of 30 steps gives 2 + 1 =
  // 3.
  expect(frames).toHaveLength(Math.floor(Math.round(shot.dur * 720) / 12) + 1);
  expect(frames.at(-1)).toMatchObject(shot.balls);
  expect(shot.ev.first).toBe(1);
  expect(shot.ev.railAfter).toBeGreaterThan(0);
});

test('cushions count only after a ball was hit, and power above 1 counts as 1', () => {
  const alone = [ball(0, 800, 300)];
  const { ev, balls } = simulate(alone, 1, 0.3, 1);
  expect(ev).toEqual({ first: -1, potted: [], railAfter: 0 });
  expect(simulate(alone, 1, 0.3, 2).balls).toEqual(balls);
  // Even a shot without direction runs the loop once, hence a duration of one step.
  expect(simulate(alone, 0, 0, 1)).toMatchObject({ balls: alone, dur: 1 / 720 });
});

test.each([
  ['the corner', ball(0, 300, 298), -1, -1, [102, 100]],
  ['the middle', ball(0, 876, 300), 0, -1, [876, 80]],
])('a ball drops into %s pocket', (_, cue, dx, dy, [x, y]) => {
  const { balls, ev } = simulate([cue], dx, dy, 0.3);
  expect(ev.potted).toEqual([0]);
  expect(balls).toEqual([{ n: 0, x, y, in: true }]);
});

test('a ball that leaves the table beside a pocket drops into the nearest one', () => {
  // With such tiny radii no pocket catches the ball. It passes through the gap in the cushion and
  // is potted only once it is more than 2 × R beyond the edge.
  const narrow = { ...geo, POCKETS: geo.POCKETS.map(([x, y]) => [x, y, 0.001] as const) };
  const { balls } = poolTable(narrow, 58, 44, 4600)([ball(0, 890, 300)], 0, -1, 0.4);
  expect(balls).toEqual([{ n: 0, x: 876, y: 80, in: true }]);
});

test.each([
  ['eight-ball', BiliardEngine, 'f32539f6a4c00e8d54f1db0f0eb097fc5385987b'],
  ['snooker', SnookerEngine, '8cd666a3d10336cccb4301aa143ded5aac3f8c2b'],
])(
  '%s shots still give the known result to the last bit',
  (_, { Game, simulate: shoot }, known) => {
    const rnd = seeded(7);
    let { balls } = Game.newGame([], rnd);
    const outcomes = Array.from({ length: 12 }, (_, i) => {
      const apex = balls.find(ball => ball.n > 0 && !ball.in) ?? balls[0];
      const [cue] = balls;
      const outcome = shoot(balls, apex.x - cue.x, apex.y - cue.y + rnd() * 20, 1 - i / 20);
      // A potted cue ball returns to the table, so that the next shot can be played.
      balls = outcome.balls.map(b => (b.n === 0 && b.in ? { ...b, x: 491, y: 440, in: false } : b));
      return outcome;
    });
    expect(createHash('sha1').update(JSON.stringify(outcomes)).digest('hex')).toBe(known);
  },
);
