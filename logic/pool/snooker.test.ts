import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import type { SnookerGame } from './snooker/match.ts';
import { SnookerEngine } from './snooker.ts';

const { Game, geo, simulate, ballsOf } = SnookerEngine;

type Positions = Record<number, [number, number]>;

/** Creates a frame after the first shot in which only these balls are on the table. */
function frame(positions: Positions, fields: Partial<SnookerGame> = {}) {
  const g = Game.newGame([], seeded(1));
  for (const ball of g.balls) {
    const at = positions[ball.n];
    Object.assign(ball, at ? { x: at[0], y: at[1] } : { in: true });
  }
  return Object.assign(g, { turn: 0, inHand: null, shots: 1, ev: [] }, fields);
}
const shoot = (g: SnookerGame, dx: number, dy: number, more = {}) =>
  Game.act(g, g.turn, { type: 'shot', dx, dy, power: 0.4, ...more });
// A shot straight up from `cue` pots the ball at `near` in the top middle pocket.
const cue: [number, number] = [886, 500];
const near: [number, number] = [886, 200];
const aside: [number, number] = [300, 300];

test.each([
  [15, 147],
  [10, 107],
  [6, 75],
  [12, 147],
])('a frame with %i reds starts with %i points on the table', (reds, remaining) => {
  expect(Game.view(Game.newGame([], seeded(1), { reds }))).toMatchObject({ remaining });
});

test.each<[string, Positions, Partial<SnookerGame>, object]>([
  [
    'after potting a red, the player must hit a colour',
    { 0: cue, 1: near, 16: aside },
    {},
    { turn: 0, phase: 'color', scores: [1, 0], brkPts: 1 },
  ],
  [
    'a colour potted after a red returns to its spot',
    { 0: cue, 20: near, 1: aside },
    { phase: 'color', brkPts: 1 },
    {
      turn: 0,
      phase: 'red',
      scores: [6, 0],
      best: [7, 0],
      balls: expect.arrayContaining([{ n: 20, x: 1271.75, y: 437, in: false }]),
    },
  ],
  [
    'after the colour that follows the last red, all colours are played in sequence',
    { 0: cue, 21: near },
    { phase: 'color' },
    { turn: 0, phase: 'seq', scores: [7, 0], result: null },
  ],
  [
    'hitting a colour instead of a red gives its value to the opponent',
    { 0: cue, 20: near, 1: aside },
    {},
    { turn: 1, phase: 'red', scores: [0, 6], last: { foul: 'trebuia atinsă întâi o bilă roșie' } },
  ],
  [
    'hitting nothing when any colour is allowed gives 7 points to the opponent',
    { 0: cue, 16: aside },
    { phase: 'color' },
    { turn: 1, phase: 'seq', scores: [0, 7] },
  ],
  [
    'hitting a colour out of sequence is a foul',
    { 0: cue, 19: near, 16: aside },
    { phase: 'seq' },
    { turn: 1, scores: [0, 5], last: { foul: 'trebuia atinsă întâi bila galbenă' } },
  ],
  [
    'potting the black last ends the frame',
    { 0: cue, 21: near },
    { phase: 'seq', scores: [1, 8] },
    { result: { draw: true, reason: 'egalitate 8–8' } },
  ],
  [
    'the frame ends after 400 shots',
    { 0: cue, 1: near, 16: aside },
    { shots: 399, scores: [1, 9] },
    { result: { winner: 1, reason: 'partida s-a terminat 9–2' } },
  ],
])('%s', (_, positions, fields, after) => {
  const g = frame(positions, fields);
  expect(shoot(g, 0, -1)).toEqual({ ok: true });
  expect(g).toMatchObject(after);
});

test('after potting the cue ball, the opponent may place it, but only in the D', () => {
  const g = frame({ 0: near, 1: aside });
  shoot(g, 0, -1);
  expect(g).toMatchObject({ turn: 1, inHand: 'D', scores: [0, 4] });
  expect(g.balls[0]).toEqual({ n: 0, x: 365, y: 507, in: false });
  const before = structuredClone(g);
  const outside = shoot(g, 1, 0, { cx: geo.BAULK + 1, cy: geo.CY });
  expect(outside).toMatchObject({ error: expect.stringContaining('semicercul') });
  expect(g).toEqual(before);
  expect(shoot(g, 1, 0, { cx: '400', cy: geo.CY })).toEqual({ ok: true });
  expect(g.last?.pre[0]).toMatchObject({ x: 400, y: 437 });
});

test.each<[string, Positions, [number, number]]>([
  ['above the top cushion', { 1: [1615, 100] }, [1615, 141]],
  ['below the bottom cushion', { 1: [154, 779] }, [154, 732]],
  ['beside the cushion and another ball', { 1: [108, 150], 2: [138, 165] }, [138, 208]],
])('a ball that stops in the jaws %s is put back next to the cushion', (_, positions, [x, y]) => {
  const g = frame({ 0: cue, ...positions });
  shoot(g, 1, 0);
  expect(Game.view(g).exact[1]).toEqual({ n: 1, x, y, in: false });
});

test('the computer plays off the cushions to reach a ball hidden behind others', () => {
  const g = frame({
    0: [500, 437],
    1: [1200, 437],
    16: [620, 400],
    17: [620, 437],
    18: [620, 474],
  });
  for (const seed of [1, 2, 3]) {
    const next = structuredClone(g);
    Game.act(next, 0, Game.bot(next, 0, seeded(seed)));
    expect(next.last?.first).toBe(1);
  }
});

test('the computer finds a free position in the D even if all its usual ones are taken', () => {
  const g = frame({ 0: [365, 507], 1: [1200, 300] }, { inHand: 'D' });
  const usual = [
    [344, 303],
    [372, 336],
    [314, 370],
    [354, 403],
    [314, 437],
    [354, 470],
    [314, 504],
    [372, 538],
    [344, 571],
  ];
  usual.forEach(([x, y], i) => {
    Object.assign(g.balls[i + 2], { x, y, in: false });
  });
  expect(Game.act(g, 0, Game.auto(g, 0, seeded(3)))).toEqual({ ok: true });
});

test.each([6, 10, 15])('the computer opens a frame of %i reds without a foul', reds => {
  const rnd = seeded(reds);
  const g = Game.newGame([], rnd, { reds });
  expect(Game.act(g, g.turn, Game.bot(g, g.turn, rnd))).toEqual({ ok: true });
  expect(g.last).toMatchObject({ foul: '', pen: 0 });
});

test('computer players play without a refused action, and their shots can be replayed exactly', () => {
  const rnd = seeded(4);
  const g = Game.newGame([], rnd, { reds: 6 });
  for (let shots = 0; shots < 25 && !g.result; shots++) {
    expect(Game.act(g, g.turn, Game.auto(g, g.turn, rnd))).toEqual({ ok: true });
  }
  const view = JSON.parse(JSON.stringify(Game.view(g)));
  const { pre, dx, dy, power } = view.last;
  const replay = simulate(pre, dx, dy, power).balls;
  expect(replay.filter(b => !b.in)).toEqual(ballsOf(view).filter((b, i) => !b.in && !replay[i].in));
});
