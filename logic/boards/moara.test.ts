import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action } from '../match/game.ts';
import type { MoaraMatch } from './moara/match.ts';
import { MoaraEngine } from './moara.ts';

const { Game, steps, takeable, advise, botPick, botPickTake } = MoaraEngine;

/**
 * Builds a position from the points that seat 0 and seat 1 occupy and the pieces that each has yet
 * to place.
 */
const position = (own: number[], other: number[], hand = [0, 0]) => ({
  b: Array.from({ length: 24 }, (_, at) => (own.includes(at) ? 0 : other.includes(at) ? 1 : -1)),
  hand,
});
const match = (s = position([], [], [9, 9]), fields: Partial<MoaraMatch> = {}): MoaraMatch => ({
  ...Game.newGame([], scripted(0.4), {}),
  s,
  ev: [],
  ...fields,
});
const play = (g: MoaraMatch, ...actions: Action[]) =>
  actions.map(action => Game.act(g, g.turn, action, scripted()));
const move = (from: number, to: number) => ({ type: 'move', from, to });

test.each([
  [0.49, 0],
  [0.5, 1],
])('a random number of %s lets seat %i play White and begin', (draw, white) => {
  expect(Game.newGame([], scripted(draw), {})).toMatchObject({ white, turn: white });
});

test('pieces move to neighbouring points, and to any free point when only three are left', () => {
  const seven = position([4, 0, 9, 21], [1, 10]);
  expect(steps(seven, 0).map(({ from, to }) => [from, to])).toEqual([
    [4, 3],
    [4, 5],
    [4, 7],
    [21, 22],
  ]);
  expect(steps(position([0, 1, 9], [2]), 0)).toHaveLength(3 * 20);
  expect(steps(position([0], [1], [1, 0]), 0)).toHaveLength(22);
});

test("pieces in a mill can't be captured unless all others are in mills, too", () => {
  expect(takeable(position([], [0, 1, 2, 14, 20]).b, 1)).toEqual([20, 14].sort());
  expect(takeable(position([], [0, 1, 2, 14, 23]).b, 1)).toEqual([0, 1, 2, 14, 23]);
});

const blocked = position([0, 1, 2, 9], [3, 4, 10, 14, 21]);
const mill = 'Ai făcut moară: alege o piesă a adversarului ca s-o scoți.';
const near = 'Poți muta doar pe un punct vecin liber.';
test.each<[string, unknown, string, Partial<MoaraMatch>?]>([
  ['an action out of turn', { type: 'place', to: 0 }, 'Nu e rândul tău.', { turn: 1 }],
  ['a move when a piece must be captured', move(9, 11), mill, { take: true }],
  ['capturing null', { type: 'take', at: null }, 'Alege o piesă a adversarului.', { take: true }],
  ['taking an own piece', { type: 'take', at: 0 }, 'Alege o piesă a adversarului.', { take: true }],
  [
    'placing more than nine pieces',
    { type: 'place', to: 5 },
    'Ai așezat toate piesele: acum muți.',
  ],
  [
    'moving a piece before all are placed',
    move(0, 5),
    'Întâi așezi toate cele 9 piese.',
    { s: position([0], [1], [8, 8]) },
  ],
  ["a move to a point that isn't a neighbour", move(9, 12), near],
  ['a move without a starting point', { type: 'move', from: '', to: 11 }, near],
  [
    'placing a piece on an occupied point',
    { type: 'place', to: 0 },
    'Punctul e ocupat.',
    { s: position([], [0], [9, 8]) },
  ],
  ['a capture without a mill', { type: 'take', at: 3 }, 'Acțiune necunoscută.'],
  ['a missing action', undefined, 'Acțiune necunoscută.'],
])('refuses %s', (_, action, error, fields) => {
  const g = match(blocked, fields);
  const before = structuredClone(g);
  expect(Game.act(g, 0, action as Action, scripted())).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test('completing two mills at once allows one capture, but not of a piece in a mill', () => {
  const s = position([0, 2, 4, 7, 9, 14, 10], [15, 16, 17, 20, 6]);
  const g = match(
    position(
      s.b.flatMap((seat, at) => (seat ? [] : at)),
      [15, 16, 17, 20, 6],
      [1, 0],
    ),
  );
  expect(play(g, { type: 'place', to: '1' })).toEqual([{ ok: true }]);
  const view = Game.view(g, -1);
  expect(view).toMatchObject({ turn: 0, take: true, canTake: [6, 20] });
  expect(view.mill?.lines).toEqual([
    [0, 1, 2],
    [1, 4, 7],
  ]);
  expect(play(g, { type: 'take', at: 16 }, { type: 'take', at: 6 })).toEqual([
    { ok: false, error: 'Piesa e într-o moară: alege alta.' },
    { ok: true },
  ]);
  expect(g).toMatchObject({ turn: 1, take: false, quiet: 0, last: { to: 1, take: 6 } });
  expect(Game.view(g, 0).lost).toEqual([1, 5]);
});

test.each<[string, MoaraMatch, Action[], object]>([
  [
    'a player has only two pieces left, the unplaced ones included',
    match(position([0, 1, 9, 14, 21], [5, 6], [0, 1]), { take: true }),
    [{ type: 'take', at: 5 }],
    { winner: 0, reason: 'adversarul a rămas cu 2 piese' },
  ],
  [
    "the opponent can't move",
    match(position([4, 10, 11, 14, 22], [0, 1, 9, 21].concat(2))),
    [move(11, 6)],
    { winner: 0, reason: 'adversarul nu mai poate muta' },
  ],
  [
    'forty moves in a row captured nothing',
    match(position([0, 2, 4, 6], [21, 23, 19, 17]), { quiet: 39 }),
    [move(0, 9)],
    { draw: true, reason: 'remiză: 40 de mutări fără nicio piesă scoasă' },
  ],
  [
    'a position occurs for the third time',
    match(position([0, 2, 4, 6], [21, 23, 19, 17])),
    [0, 1, 2].flatMap(() => [move(0, 9), move(23, 14), move(9, 0), move(14, 23)]).slice(0, 9),
    { draw: true, winners: [0, 1], reason: 'remiză: aceeași poziție s-a repetat de 3 ori' },
  ],
])('the match ends when %s', (_, g, actions, outcome) => {
  expect(Game.over(g)).toBeNull();
  expect(play(g, ...actions)).toEqual(actions.map(() => ({ ok: true })));
  expect(Game.over(g)).toMatchObject({ mult: 1, ...outcome });
  expect(Game.current(g)).toBe(-1);
});

test('the computer completes a mill and captures the piece that threatens one', () => {
  const s = position([0, 1, 13, 17], [3, 4, 22, 12], [3, 3]);
  expect(botPick(s, 0, seeded(1), 3)).toEqual({ m: { from: -1, to: 2 }, take: 4 });
  s.b[2] = 0;
  expect(botPickTake(s, 0)).toBe(4);
});

test.each([
  ["capture the opponent's third last piece", position([7, 8, 11, 0, 2], [3, 21, 23])],
  ["block all of the opponent's pieces", position([4, 10, 11, 14, 22], [0, 1, 9, 21, 2])],
])('the hint wins at once if a move can %s', (_, s) => {
  for (const draw of [0, 0.3, 0.6, 0.99]) {
    const { m, take } = advise(s, 0, scripted(draw))!;
    const g = match(structuredClone(s));
    play(g, move(m.from, m.to), ...(take < 0 ? [] : [{ type: 'take', at: take }]));
    expect(Game.over(g)).toMatchObject({ winner: 0 });
  }
});

test('the computer captures the piece that it chose together with its move', () => {
  const g = match(position([0, 1, 13, 17], [3, 4, 22], [1, 0]));
  const planned = (rnd: () => number) => {
    const trial = structuredClone(g);
    Game.act(trial, 0, Game.bot(trial, 0, rnd), scripted());
    return Game.bot(trial, 0, scripted());
  };
  // Capturing any of the three pieces wins, so the computer picks one of them at random when it
  // plans its move.
  expect([0, 0.5, 0.9].map(draw => planned(scripted(draw)))).toEqual(
    [3, 4, 22].map(at => ({ type: 'take', at })),
  );
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('computer players finish whole matches without a refused action', async () => {
  const { endings, refused } = await playMatches(Game, 12, { seats: 2 });
  expect(refused).toEqual([]);
  expect(endings).toHaveLength(12);
});
