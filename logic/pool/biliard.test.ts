/*
 * Tests the eight-ball engine through the `BiliardEngine` object. Most cases lay out a few balls
 * by hand, play one shot with `Game.act`, which changes the match in place, and compare the match
 * afterwards. Others check the rack, refused actions, the replay of a shot from the view, and
 * whole matches between computer players.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { EightBallGame } from './biliard/match.ts';
import { BiliardEngine } from './biliard.ts';

const { Game, geo, simulate, ballsOf, cleared } = BiliardEngine;

/**
 * Creates a match after the break in which only these balls are on the table, at the given
 * positions.
 */
function match(positions: Record<number, [number, number]>, fields: Partial<EightBallGame> = {}) {
  const g = Game.newGame([], seeded(1));
  // Balls without a position count as potted. A layout without balls 1 to 7 therefore means that
  // the solids are finished.
  for (const ball of g.balls) {
    const at = positions[ball.n];
    Object.assign(ball, at ? { x: at[0], y: at[1] } : { in: true });
  }
  // `fields` comes last so that a case can override these defaults, as the one with `break: true`
  // does.
  return Object.assign(g, { turn: 0, break: false, inHand: null, ev: [] }, fields);
}
const shoot = (g: EightBallGame, dx: number, dy: number, power = 0.4, more = {}) =>
  Game.act(g, g.turn, { type: 'shot', dx, dy, power, ...more });
/**
 * Seat 0, which shoots in these cases, has the solids.
 */
const groups: Partial<EightBallGame> = { open: false, groups: ['solid', 'stripe'] };
// A shot straight up from `cue` pots the ball at `near` in the top middle pocket.
const cue: [number, number] = [876, 500];
const near: [number, number] = [876, 200];
/**
 * Far from the line between `cue` and the pocket, so a ball here just stays on the table as a
 * remaining one.
 */
const aside: [number, number] = [300, 300];

test('the rack has the 8 in the middle and a ball of each group in the back corners', () => {
  const { balls, turn } = Game.newGame([], seeded(5));
  expect([0, 1]).toContain(turn);
  expect(balls.map(b => b.n).sort((a, b) => a - b)).toEqual([...Array(16).keys()]);
  // Index 0 is the cue ball and index 1 the apex, at which the computer player aims its break.
  // Index 5 is the middle of the third row, and 11 and 15 are the ends of the fifth.
  expect([balls[1].n, balls[5].n]).toEqual([1, 8]);
  expect(new Set([balls[11], balls[15]].map(b => BiliardEngine.kind(b.n))).size).toBe(2);
  expect(
    balls.every((a, i) => balls.every((b, j) => i === j || Math.hypot(a.x - b.x, a.y - b.y) > 46)),
  ).toBe(true);
});

// Each row gives the layout, changed match fields and the expected part of the match after a shot
// straight up. With the 1 at 260 and the 8 at 190, the cue ball drives one into the other and both
// drop; this loses because the 1 was still on the table when the shot began. In the break case,
// ball 1 occupies (1257, 440), so the 8 returns 46 further right, at 1303. With 299 shots played,
// the next one is the 300th and ends the match.
test.each<[string, Record<number, [number, number]>, Partial<EightBallGame>, object]>([
  [
    'the first potted ball assigns its group to the player',
    { 0: cue, 9: near, 1: aside },
    {},
    { turn: 0, open: false, groups: ['stripe', 'solid'] },
  ],
  [
    'potting an own ball keeps the turn',
    { 0: cue, 1: near, 2: aside },
    groups,
    { turn: 0, inHand: null },
  ],
  [
    'hitting a ball of the opponent first is a foul',
    { 0: cue, 9: near, 2: aside },
    groups,
    { turn: 1, inHand: 'any', last: { foul: 'ai atins întâi o bilă care nu e a ta' } },
  ],
  [
    'potting the 8 after all own balls wins',
    { 0: cue, 8: near, 9: aside },
    groups,
    { result: { winner: 0, reason: 'a băgat bila 8 la final' } },
  ],
  [
    'potting the 8 with a foul loses',
    { 0: cue, 8: near, 1: aside },
    groups,
    { result: { winner: 1, reason: 'bila 8 a intrat cu greșeală' } },
  ],
  [
    'potting the 8 together with the last own ball loses',
    { 0: cue, 1: [876, 260], 8: [876, 190] },
    groups,
    { result: { winner: 1, reason: 'bila 8 a intrat înainte de terminarea grupei' } },
  ],
  [
    'an 8 potted on the break returns to the table',
    { 0: cue, 8: near, 1: [1257, 440] },
    { break: true },
    {
      result: null,
      turn: 1,
      open: true,
      balls: expect.arrayContaining([{ n: 8, x: 1303, y: 440, in: false }]),
    },
  ],
  [
    'hitting no ball is a foul',
    { 0: cue, 1: aside },
    {},
    { turn: 1, last: { foul: expect.stringMatching(/albă/) } },
  ],
  [
    'the match is a draw after 300 shots',
    { 0: cue, 1: near, 2: aside },
    { ...groups, shots: 299 },
    { result: { draw: true } },
  ],
])('%s', (_, positions, fields, after) => {
  const g = match(positions, fields);
  expect(shoot(g, 0, -1)).toEqual({ ok: true });
  expect(g).toMatchObject(after);
});

test('refused shots change nothing', () => {
  const g = Game.newGame([], seeded(2));
  // A deep copy, so that the final comparison also notices a refused action that had already moved
  // a ball or changed a nested field.
  const before = structuredClone(g);
  const kitchen = 'La spargere, bila albă stă în stânga liniei.';
  expect(Game.act(g, 1 - g.turn, { type: 'shot' })).toMatchObject({ error: 'Nu e rândul tău.' });
  expect(Game.act(g, g.turn, { type: 'x' })).toMatchObject({ error: 'Acțiune necunoscută.' });
  expect(shoot(g, 0, 0)).toMatchObject({ error: 'Lovitură nevalidă.' });
  expect(shoot(g, 1, 0, Number.NaN)).toMatchObject({ error: 'Lovitură nevalidă.' });
  expect(shoot(g, 1, 0, 1, { cx: geo.HEAD + 1, cy: 440 })).toMatchObject({ error: kitchen });
  // A position with only one coordinate is refused like one beyond the line.
  expect(shoot(g, 1, 0, 1, { cx: 300 })).toMatchObject({ error: kitchen });
  expect(g).toEqual(before);
});

test('replaying the last shot gives exactly the positions in the view', () => {
  // Ball 1 lies in the jaws of a pocket and must stay there.
  const g = match({ 0: cue, 9: near, 1: [1590, 95] });
  shoot(g, 0, -1);
  // The round trip through JSON leaves only what a client would receive.
  const view = JSON.parse(JSON.stringify(Game.view(g)));
  const { pre, dx, dy, power } = view.last;
  // The comparison has no tolerance, so `simulate` must be deterministic and `pre` must hold the
  // positions from before the shot.
  expect(simulate(pre, dx, dy, power).balls).toEqual(ballsOf(view));
  // Potting the 9 on an open table gave seat 0 the stripes, and none is left. Seat 1 has the
  // solids and still needs ball 1.
  expect([cleared(view, 0), cleared(view, 1)]).toEqual([true, false]);
});

// Only `Date` is faked; real timers and promises keep working for the asynchronous match test.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

test('computer players finish whole matches without a refused action', async () => {
  const { endings, refused } = await playMatches(Game, 2);
  expect(endings).toHaveLength(2);
  expect(refused).toEqual([]);
});
