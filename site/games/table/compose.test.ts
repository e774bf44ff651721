/*
 * Checks that a turn can be composed by presses alone. The first test walks through each sequence
 * that the rules allow for a position and replays it on a new composition; the second covers
 * deselecting.
 */
import { expect, test } from 'vitest';
import { type Board, freshBoard } from '../../../logic/boards/backgammon/board.ts';
import { sequences } from '../../../logic/boards/backgammon/plays.ts';
import { compose } from './compose.ts';

/**
 * The positive checkers lie on points 1, 3, 4 and 6 and the two negative ones on 24, so seat 0 can
 * bear off.
 */
const home: Board = { ...freshBoard(), pos: [0, 3, 0, 2, 1, 0, 2, ...Array(17).fill(0), -2, 0] };

test.each<[string, Board, number, [number, number]]>([
  ['two dice', freshBoard(), 0, [6, 4]],
  ['a double', freshBoard(), 1, [1, 1]],
  ['from the bar', { ...freshBoard(), bar: [0, 1] }, 1, [3, 2]],
  ['bearing off', home, 0, [3, 1]],
])('backgammon: every legal turn can be made by pressing points: %s', (_, board, seat, dice) => {
  for (const { moves } of sequences(board, seat, dice)) {
    const play = compose(board, seat, dice);
    for (const { from, to } of moves) {
      // A checker with a single way moves on the first press, so the target is pressed only if
      // `touch` returned nothing.
      if (!play.touch(from)) expect(to === 'off' ? play.bearOff() : play.touch(to)).toBeDefined();
    }
    expect(play.picked).toMatchObject(moves.map(({ from, to }) => ({ from, to })));
    expect([play.full(), play.moves()]).toEqual([true, []]);
  }
});

test('backgammon: a second press, or a press on an impossible target, deselects the checker', () => {
  const play = compose(freshBoard(), 0, [6, 4]);
  play.touch(24);
  expect(play.selected).toBe(24);
  play.touch(24);
  expect(play.selected).toBeNull();
  play.touch(13);
  play.touch(12);
  expect([play.selected, play.picked]).toEqual([null, []]);
});
