import { expect, test } from 'vitest';
import { nextDailyStart, nextRepeatedStart } from './schedule.ts';

const HOUR = 3_600_000;
/** Midnight in Romania, UTC+2. */
const MIDNIGHT = Date.UTC(2026, 0, 13, 22);

test('a tournament at 17:00 still starts at 17:00 after the clocks change', () => {
  const springs = Date.UTC(2026, 2, 29);
  expect(nextDailyStart('17:00', springs)).toBe(springs + 14 * HOUR);
  expect(nextDailyStart('17:00', springs - 12 * HOUR)).toBe(springs - 9 * HOUR);
});

/** The nights in which clocks go forward from 3 to 4, and back from 4 to 3. */
test.each([
  ['00:05', '2026-03-29T00:05+02:00', '2026-10-25T00:05+03:00'],
  ['02:30', '2026-03-29T02:30+02:00', '2026-10-25T02:30+03:00'],
  ['03:30', '2026-03-29T04:30+03:00', '2026-10-25T03:30+02:00'],
  ['04:30', '2026-03-29T04:30+03:00', '2026-10-25T04:30+02:00'],
])('%s: one start per night, even when the clocks change', (time, ...starts) => {
  for (const start of starts.map(Date.parse)) {
    expect(nextDailyStart(time, start - 12 * HOUR)).toBe(start);
    expect(nextDailyStart(time, start - 1)).toBe(start);
    expect(nextDailyStart(time, start)).toBeGreaterThan(start + 22 * HOUR);
  }
});

test.each([
  ['every hour', 60, 0, 10.5, 11],
  ['an hour after one that is starting now', 60, 0, 11, 12],
  ['every two hours at a quarter past', 120, 15, 1, 2.25],
  ['first at a quarter past midnight', 60, 15, 0, 0.25],
  ['at midnight, even if the interval has not passed', 7 * 60, 0, 22, 24],
])('a repeated tournament starts %s', (_, every, offset, now, next) => {
  expect(nextRepeatedStart(every, offset, MIDNIGHT + now * HOUR)).toBe(MIDNIGHT + next * HOUR);
});
