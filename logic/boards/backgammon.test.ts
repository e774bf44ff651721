import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action } from '../match/game.ts';
import type { Board, Step } from './backgammon/board.ts';
import type { TableMatch } from './backgammon/match.ts';
import { TableEngine } from './backgammon.ts';

const { Game, sequences, START, pips, botPick } = TableEngine;

/**
 * Builds a board from the checkers on each point, negative for seat 1. All other checkers count as
 * borne off.
 */
function board(points: Record<number, number>, bar = [0, 0]): Board {
  const pos = Array<number>(26).fill(0);
  const off = [15 - bar[0], 15 - bar[1]];
  for (const [point, checkers] of Object.entries(points)) {
    pos[Number(point)] = checkers;
    off[checkers > 0 ? 0 : 1] -= Math.abs(checkers);
  }
  return { pos, bar, off };
}

const written = (moves: Step[]) => moves.map(({ from, to }) => `${from}/${to}`).join(' ');
const steps = (text: string): Step[] =>
  text.split(' ').map(step => {
    const [from, to] = step.split('/').map(point => Number(point) || point);
    return { from, to } as Step;
  });

const match = (s: Board, fields: Partial<TableMatch> = {}): TableMatch => ({
  ...Game.newGame([], scripted(0.9, 0), {}),
  s,
  ev: [],
  ...fields,
});

const play = (text: string): Action => ({ type: 'play', moves: steps(text) });
const die = (value: number) => (value - 0.5) / 6;

test('both players start a hand with 167 pips', () => {
  const start = { pos: START(), bar: [0, 0], off: [0, 0] };
  expect([pips(start, 0), pips(start, 1)]).toEqual([167, 167]);
});

test.each<[string, Board, number, number[], string[]]>([
  ['if only one die can be played, the higher one', board({ 20: 1, 9: -2 }), 0, [5, 6], ['20/14']],
  ['the lower die, if only that one fits', board({ 20: 1, 9: -2, 14: -2 }), 0, [5, 6], ['20/15']],
  ['both dice, if possible, instead of one', board({ 20: 1, 14: -2 }), 0, [6, 1], ['20/19 19/13']],
  ['three moves, the fourth is blocked', board({ 20: 1, 8: -2 }), 0, [3, 3], ['20/17 17/14 14/11']],
  ['no move from the bar to held points', board({ 19: -2, 20: -3, 6: 2 }, [1, 0]), 0, [6, 5], ['']],
  ['checkers on the bar must enter first', board({ 22: -2, 8: 3 }, [2, 0]), 0, [3, 1], ['bar/24']],
  ['seat 1 enters the board at low points', board({ 8: 2 }, [0, 1]), 1, [2, 2], ['bar/2 2/4 4/6']],
  ['a high die bears off the rearmost checker', board({ 4: 1, 2: 1 }), 0, [6, 5], ['4/off 2/off']],
  ['rearmost checkers first', board({ 21: -1, 23: -2 }), 1, [3, 3], ['21/24 23/off 23/off 24/off']],
  ['bearing off once home', board({ 8: 1, 1: 1 }), 0, [2, 1], ['8/6 1/off', '8/6 6/5', '8/7 7/5']],
])('legal moves of a roll: %s', (_, s, seat, dice, plays) => {
  expect(sequences(s, seat, dice).map(({ moves }) => written(moves))).toEqual(plays);
});

test('the computer makes its five-point with a roll of 3 and 1', () => {
  expect(written(botPick({ pos: START(), bar: [0, 0], off: [0, 0] }, 0, [3, 1]))).toBe('8/5 6/5');
});

test('after an equal opening roll the dice are rolled again; the higher die begins and plays both', () => {
  const g = Game.newGame([], scripted(...[4, 4, 2, 5].map(die)), { points: 4 });
  expect(g).toMatchObject({ turn: 1, dice: [2, 5], rolled: true, target: 1 });
  expect(Game.drain(g)).toEqual([{ t: 'opening', dice: [2, 5], first: 1 }]);
  const [mine, other] = [1, 0].map(seat => Game.view(g, seat).need);
  expect([mine, other]).toEqual([2, 0]);
  expect(
    [30_000, 15_000].map(turnMs => Game.turnMs?.({ ...g, rolled: false }, { turnMs })),
  ).toEqual([20_000, 15_000]);
});

const throws = 'Mutare nepermisă. Trebuie folosite cât mai multe zaruri.';
test.each<[string, unknown, string, Partial<TableMatch>?]>([
  ['an action out of turn', { type: 'roll' }, 'Nu e rândul tău.', { turn: 1 }],
  ['a second roll in the same turn', { type: 'roll' }, 'Ai dat deja cu zarurile.'],
  ['a move before the roll', play('8/5 6/5'), 'Dă întâi cu zarurile.', { rolled: false }],
  ['a turn that leaves a playable die unused', play('8/5'), throws],
  ['using one die twice', play('8/5 8/5'), throws],
  ['a move to a held point', play('13/12 8/5'), throws],
  ['an object instead of a list of moves', { type: 'play', moves: { length: 2 } }, throws],
  ['null and a string instead of moves', { type: 'play', moves: [null, 'from'] }, throws],
  [
    'a list instead of a point number',
    {
      type: 'play',
      moves: [
        { from: 8, to: 5 },
        { from: 6, to: [5] },
      ],
    },
    throws,
  ],
  ['a missing action', undefined, 'Acțiune necunoscută.'],
])('refuses %s', (_, action, error, fields) => {
  const g = match({ pos: START(), bar: [0, 0], off: [0, 0] }, { dice: [3, 1], ...fields });
  const before = structuredClone(g);
  expect(Game.act(g, 0, action as Action, scripted())).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test('accepts point numbers as strings and the moves in another order; a hit checker goes to the bar', () => {
  const g = match(board({ 5: 1, 4: 1, 3: 1, 1: -1 }), { dice: [5, 4] });
  const moves = [
    { from: '4', to: 'off' },
    { from: '5', to: '1' },
  ];
  expect(Game.act(g, 0, { type: 'play', moves }, scripted())).toEqual({ ok: true });
  const played = steps('5/1 4/off');
  expect(Game.drain(g)).toEqual([{ t: 'moved', seat: 0, moves: played, hits: [1] }]);
  expect(g).toMatchObject({ turn: 1, rolled: false, last: { seat: 0, moves: played } });
  expect(g.s).toEqual(board({ 3: 1, 1: 1 }, [0, 1]));
});

test('a roll that allows no move passes the turn', () => {
  const g = match(board({ 19: -2, 20: -2 }, [1, 0]), { rolled: false, dice: null });
  Game.act(g, 0, { type: 'roll' }, scripted(die(6), die(5)));
  expect(Game.drain(g).map(({ t }) => t)).toEqual(['roll', 'nomove']);
  expect(g).toMatchObject({ turn: 1, rolled: false, last: { seat: 0, moves: [], dice: [6, 5] } });
});

test.each([
  ['a single hand', { 24: -1 }, {}, { winner: 0, mult: 1, reason: '' }],
  [
    'a hand with a gammon, counted double',
    { 24: -15 },
    {},
    { winner: 0, mult: 2, reason: 'marte' },
  ],
  [
    'a match to 3 points',
    { 24: -1 },
    { target: 3, score: [2, 1] },
    { winner: 0, mult: 1, reason: 'partida s-a terminat 3–1' },
  ],
  [
    'a match to 5 points with a gammon',
    { 24: -15 },
    { target: 5, score: [4, 0] },
    { winner: 0, mult: 1, reason: 'partida s-a terminat 6–0, ultima mână cu marte' },
  ],
])('bearing off the last checker wins %s', (_, others, fields, outcome) => {
  const g = match(board({ 1: 1, ...others }), { dice: [6, 5], ...fields });
  expect(Game.over(g)).toBeNull();
  Game.act(g, 0, play('1/off'), scripted());
  expect(Game.over(g)).toEqual(outcome);
});

test('the winner of a hand rolls first in the next one', () => {
  const g = match(board({ 1: 1, 24: -15 }), { dice: [6, 5], target: 5, score: [1, 2] });
  Game.act(g, 0, play('1/off'), scripted());
  const lastHand = { winner: 0, pts: 2, marte: true, hand: 1 };
  expect(Game.drain(g).at(-1)).toEqual({ t: 'hand', ...lastHand, score: [3, 2], target: 5 });
  expect(g).toMatchObject({ turn: 0, rolled: false, last: null, score: [3, 2], hand: 2, lastHand });
  expect(g.s.pos).toEqual(START());
  expect(Game.over(g)).toBeNull();
});

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([1, 5])(
  'computer players finish matches to %i points without a refused action',
  async points => {
    const { refused, endings } = await playMatches(Game, 5, { points, seats: 2 });
    expect(refused).toEqual([]);
    expect(endings).toHaveLength(5);
  },
);
