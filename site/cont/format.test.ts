import { expect, test } from 'vitest';
import { fmtDown, percent, since } from './format.ts';

const HOUR = 3_600_000;

test.each([
  [90_000, 'acum 2 min'],
  [89_000, 'acum'],
  [-HOUR, 'acum'],
  [5 * HOUR, 'acum 5 h'],
  [25 * HOUR, 'ieri'],
  [36 * HOUR, 'acum 2 zile'],
])('%i ms ago: shows "%s"', (ms, expected) => {
  expect(since(Date.now() - ms)).toBe(expected);
});

test('shows the date after 30 days', () => {
  expect(since(Date.now() - 30 * 24 * HOUR)).toMatch(/^\d\d\.\d\d\.\d{4}$/);
});

test('rounds credit down and limits percentages to 100', () => {
  expect([1234567.9, '12', 'x', undefined].map(fmtDown)).toEqual(['1.234.567', '12', '0', '0']);
  expect([percent(1, 3), percent(5, 3), percent(1, 0)]).toEqual([33, 100, 100]);
});
