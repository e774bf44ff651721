/*
 * Checks the board geometry, the legal moves, the turn order, the refusals and the computer's
 * choices. Tests of single rules call `moves` and `botPick` on bare positions. Tests of turns set
 * up a running match, feed it chosen die values through the random source, and then read its state
 * and events. Events pile up until they are drained, so an expected list covers everything since
 * the previous drain.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action, MatchPlayer } from '../match/game.ts';
import type { LudoMatch } from './nutesupara/match.ts';
import { NuTeSuparaEngine } from './nutesupara.ts';

const { Game, PATH, HOME, START, moves, stuck, botPick, cell, colorsFor } = NuTeSuparaEngine;

const players = (count: number) =>
  Array<MatchPlayer>(count).fill({ name: '', bot: false, botLv: 0 });
/**
 * Aims at the middle of the number's sixth of the range from 0 to 1, away from rounding at the
 * edges: 4 gives 3.5 / 6 ≈ 0.583, between 3/6 and 4/6.
 */
const die = (value: number) => (value - 0.5) / 6;
const position = (...pcs: number[][]) => ({ pcs, col: colorsFor(pcs.length) });
const WAIT = [-1, -1, -1, -1];

/** Creates a match with the pieces of each seat at these positions; seat 0 is to roll the die. */
function match(...pcs: number[][]): LudoMatch {
  const g = Game.newGame(players(pcs.length), scripted(0), {});
  // Copies each list, because a move writes into it and `WAIT` is shared by many tests.
  g.s.pcs = pcs.map(pieces => [...pieces]);
  // `newGame` counted the tries while all pieces were in the base, so they must be counted again
  // for these pieces. Draining then drops the `first` event.
  Game.begin(g);
  Game.drain(g);
  return g;
}
const roll = (g: LudoMatch, ...values: number[]) => {
  for (const value of values) Game.act(g, g.turn, { type: 'roll' }, scripted(die(value)));
};
const move = (g: LudoMatch, piece: unknown) =>
  Game.act(g, g.turn, { type: 'move', piece }, scripted());

test("the track is a closed loop, and each home column branches off just before its colour's start", () => {
  const apart = ([x, y]: readonly number[], [u, v]: readonly number[]) =>
    Math.abs(x - u) + Math.abs(y - v);
  expect(PATH.map((spot, i) => apart(spot, PATH[(i + 1) % 40]))).toEqual(Array(40).fill(1));
  for (const [colour, home] of HOME.entries()) {
    // The way runs from the cell before the colour's start (39 steps on) through four home cells
    // to the centre, which makes five steps of length 1.
    const way = [PATH[(START[colour] + 39) % 40], ...home, [5, 5]];
    expect(way.slice(1).map((spot, i) => apart(spot, way[i]))).toEqual(Array(5).fill(1));
  }
  expect([colorsFor(2), colorsFor(3)]).toEqual([
    [0, 2],
    [0, 1, 2],
  ]);
  // Colour 2 starts at index 20, so its position 39 wraps round to index 19.
  expect(cell(2, 39, 0)).toEqual([10, 5]);
});

// Positions count from each colour's own start. With three players, 35 for colour 1 (10 + 35) and
// 25 for colour 2 (20 + 25) both mean track cell 5, so one move hits two pieces.
test.each<[string, number[][], number, [piece: number, to: number, hits: number][]]>([
  ['a piece leaves the base only with a six', [WAIT, WAIT], 5, []],
  [
    'with a six, every piece in the base may leave it',
    [[-1, 3, -1, 43], WAIT],
    6,
    [
      [0, 0, 0],
      [1, 9, 0],
      [2, 0, 0],
    ],
  ],
  ['an own piece on the start blocks leaving the base', [[0, -1, -1, 43], WAIT], 6, [[0, 6, 0]]],
  [
    'a piece that leaves the base hits an opposing piece on the start cell',
    [WAIT.with(1, 42), [20, 5, -1, -1]],
    6,
    [
      [0, 0, 1],
      [2, 0, 1],
      [3, 0, 1],
    ],
  ],
  [
    'one move can hit pieces of two opponents',
    [
      [3, 41, 42, 43],
      [35, -1, -1, -1],
      [25, -1, -1, -1],
    ],
    2,
    [[0, 5, 2]],
  ],
  [
    'pieces enter the home column only with a roll that fits',
    [[39, 38, 43, -1], WAIT],
    3,
    [
      [0, 42, 0],
      [1, 41, 0],
    ],
  ],
  [
    "pieces in the home column can't be hit",
    [
      [36, -1, -1, -1],
      [-1, 20, -1, -1],
    ],
    4,
    [[0, 40, 0]],
  ],
])('%s', (_, pcs, value, expected) => {
  const found = moves(position(...pcs), 0, value);
  expect(found.map(({ piece, to, cap }) => [piece, to, cap.length])).toEqual(expected);
});

test('a player who can only move with a six may roll three times, any other player once', () => {
  const g = match(WAIT, WAIT);
  expect([stuck(g.s, 0), g.tries]).toEqual([true, 3]);
  roll(g, 1, 2, 3);
  expect(Game.drain(g)).toEqual([
    ...[2, 1, 0].map((tries, i) => ({ t: 'roll', seat: 0, v: i + 1, n: 0, tries })),
    { t: 'pass', seat: 0 },
  ]);
  expect(g.turn).toBe(1);

  // The piece on 41 could still move with a 1 or a 2, so this seat gets one try; a 3 would lead to
  // 44, past the last cell 43, and the turn passes.
  const free = match([41, -1, -1, -1], WAIT);
  roll(free, 3);
  expect(free.turn).toBe(1);
});

test('a six allows another roll, even without a move, and the fourth piece in the home column wins', () => {
  // With a six, 38 would become 44, beyond the last cell, and the other pieces are blocked too.
  // The turn stays, and a 2 then brings the piece to 40.
  const g = match([38, 41, 42, 43], [-1, 0, -1, -1]);
  roll(g, 6);
  expect(Game.drain(g).map(({ t }) => t)).toEqual(['roll']);
  expect(g).toMatchObject({ turn: 0, dice: null, tries: 1 });
  roll(g, 2);
  expect(Game.view(g, -1).can).toEqual([{ piece: 0, to: 40, cap: 0 }]);
  // The piece number is sent as text here, which the match must accept as well.
  move(g, '0');
  expect(Game.over(g)).toEqual({
    winner: 0,
    mult: 1,
    reason: 'toate cele 4 piese au ajuns în casă',
  });
  expect([Game.current(g), Game.view(g, 0).can]).toEqual([-1, []]);

  const played = match([0, -1, -1, -1], WAIT);
  roll(played, 6);
  move(played, 0);
  expect(Game.drain(played).map(({ t }) => t)).toEqual(['roll', 'move', 'again']);
  expect(played.turn).toBe(0);
});

test('a piece that is hit returns to its base', () => {
  // Seat 1 plays colour 2, whose start is track cell 20, exactly where 17 + 3 leads.
  const g = match([17, -1, -1, -1], [0, -1, -1, -1]);
  roll(g, 3);
  move(g, 0);
  expect(g).toMatchObject({ turn: 1, s: { pcs: [[20, -1, -1, -1], WAIT] } });
  const cap = [{ seat: 1, piece: 0 }];
  expect(Game.drain(g).at(-1)).toEqual({
    t: 'move',
    seat: 0,
    piece: 0,
    from: 17,
    to: 20,
    cap,
    d: 3,
    home: false,
  });
});

test.each<[string, unknown, string, number?]>([
  ['a second roll before moving', { type: 'roll' }, 'Ai aruncat deja: mută o piesă.', 4],
  ['a move before the roll', { type: 'move', piece: 0 }, 'Întâi aruncă zarul.'],
  ['leaving the base without a six', { type: 'move', piece: 1 }, 'Din bază ieși doar cu 6.', 4],
  [
    'a move beyond the home column',
    { type: 'move', piece: 2 },
    'Piesa asta nu poate muta cu 4.',
    4,
  ],
  ['a move without a piece', { type: 'move', piece: null }, 'Piesa asta nu poate muta cu 4.', 4],
  ['a missing action', undefined, 'Acțiune necunoscută.'],
])('refuses %s', (_, action, error, value) => {
  const g = match([0, -1, 41, -1], WAIT);
  if (value) roll(g, value);
  // A refused action must leave the whole match unchanged, including its event queue, so the state
  // is compared with a deep copy.
  const before = structuredClone(g);
  expect(Game.act(g, 0, action as Action, scripted())).toEqual({ ok: false, error });
  expect(Game.act(g, 1, { type: 'roll' }, scripted())).toMatchObject({ error: 'Nu e rândul tău.' });
  expect(g).toEqual(before);
});

test.each<[string, number[][], number, number]>([
  [
    'prefers hitting an opponent to advancing another piece',
    [
      [10, 2, -1, -1],
      [-1, 33, -1, -1],
    ],
    3,
    0,
  ],
  ['brings a new piece onto the track with a six', [[12, -1, -1, -1], WAIT], 6, 1],
  [
    'moves a piece away that could be hit',
    [
      [25, 14, -1, -1],
      [2, 3, 4, -1],
    ],
    1,
    0,
  ],
])('the computer %s', (_, pcs, value, piece) => {
  // No random source is passed, so there is no noise and the choice is repeatable. Among equal
  // scores the first piece wins, hence piece 1 when three could leave the base.
  expect(botPick(position(...pcs), 0, value)?.piece).toBe(piece);
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test.each([2, 3, 4])(
  'computer players finish matches of %i players without a refused action',
  async seats => {
    const { endings, refused } = await playMatches(Game, 10, { seats });
    expect(refused).toEqual([]);
    expect(endings).toHaveLength(10);
  },
);
