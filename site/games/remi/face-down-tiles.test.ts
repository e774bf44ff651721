import { expect, test } from 'vitest';
import { scatter } from './face-down-tiles.ts';
import { stacksOf } from './stock.ts';

test('face-down tiles lie the same way for all who look, and anew in the next round', () => {
  const spread = { wide: 66, columns: 13, rows: 5 };
  const look = (round: number) => scatter(round, spread, [1260, 560]);
  expect(look(3)).toEqual(look(3));
  expect(look(3)).not.toEqual(look(4));
  expect(look(3)).toHaveLength(65);
  for (const { x, y, turn } of look(3)) {
    expect(x >= 14 && x <= 1260 - 66 - 14 && y >= 38 && y <= 560 - 91 - 14).toBe(true);
    expect(Math.abs(turn)).toBeLessThanOrEqual(20);
  }
});

test.each([
  [106, [11, 11, 11, 11, 11, 11, 11, 11, 11, 7]],
  [49, [8, 8, 8, 8, 8, 8, 1]],
  [5, [5]],
  [0, []],
])('%i tiles stand in stacks', (left, stacks) => {
  expect(stacksOf(left)).toEqual(stacks);
});
