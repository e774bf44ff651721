import { expect, test } from 'vitest';
import { SahEngine } from '../../../logic/boards/sah.ts';
import { footSquare, pressedSquare, squareAt } from './geometry.ts';

const { sqOf, sqName } = SahEngine;
const name = (square: number): string => (square < 0 ? '' : sqName(square));

test.each([
  [{ x: 45, y: 45 }, true, 'a8'],
  [{ x: 45, y: 45 }, false, 'h1'],
  [{ x: 39, y: 500 }, true, ''],
  [{ x: 500, y: 881 }, true, ''],
])('chess: the point %o (White at the bottom: %s) is on "%s"', (point, white, square) => {
  expect(name(squareAt(point, white))).toBe(square);
});

// The picture of a pawn on e4 reaches up into e5. Rows are 105 pixels high; the first one begins at
// 40.
test.each([
  ["the pawn's head", 40 + 3 * 105 + 30, [], 'e4'],
  ['the top of the square above the pawn', 40 + 3 * 105 + 15, [], 'e5'],
  ["the pawn's head while e5 is a possible target", 40 + 3 * 105 + 90, ['e5'], 'e5'],
  ["the pawn's foot", 40 + 4 * 105 + 60, [], 'e4'],
])('chess: a press on %s selects the square that the player means', (_, y, targets, square) => {
  const holds = (each: number) => each === sqOf('e4');
  const isTarget = (each: number) => targets.includes(sqName(each));
  expect(name(pressedSquare({ x: 40 + 4 * 105 + 50, y }, true, holds, isTarget))).toBe(square);
});

test('chess: a dragged piece is on the square under its foot, not under the pointer', () => {
  const up = { x: 0, y: -80 };
  expect(name(footSquare(sqOf('e4'), up, true))).toBe('e4');
  expect(name(footSquare(sqOf('e4'), { x: 0, y: -100 }, true))).toBe('e5');
  expect(name(footSquare(sqOf('e4'), { x: 0, y: -100 }, false))).toBe('e3');
});
