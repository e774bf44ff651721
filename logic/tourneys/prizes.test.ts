import { expect, test } from 'vitest';
import { poolOf, prizesOf } from './prizes.ts';

test.each([
  ['the guarantee', { fee: 100, rake: 0, guarantee: 50_000 }, 16, 50_000],
  ['the entry fees without the rake', { fee: 100, rake: 0.1, guarantee: 0 }, 7, 630],
])('the prize fund is %s, and the prizes add up to it', (_, fund, entrants, pool) => {
  expect(poolOf(fund, entrants)).toBe(pool);
  const prizes = prizesOf(pool, entrants);
  expect(prizes.reduce((sum, prize) => sum + prize, 0)).toBe(pool);
  expect(prizes.toSorted((a, b) => b - a)).toEqual(prizes);
});
