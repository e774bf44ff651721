import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { activityText, gamePageHref, playing } from './activity-text.ts';
import { clock, timeAgo } from './times.ts';

beforeEach(() => {
  vi.useFakeTimers();
  vi.setSystemTime(new Date(2026, 4, 5, 18, 30));
});
afterEach(() => {
  vi.useRealTimers();
});

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

test.each([
  [MINUTE / 2, 'acum 1 min'],
  [HOUR, 'acum o oră'],
  [1.5 * HOUR, 'acum 2 ore'],
  [36 * HOUR, 'ieri'],
  [3 * DAY, 'acum 3 zile'],
  [45 * DAY, 'de mult'],
  [-HOUR, 'offline'],
])('player last seen %i ms ago: shows "%s"', (ms, expected) => {
  expect(timeAgo(Date.now() - ms)).toBe(expected);
});

test('shows "offline" for a player never seen, and the date of a message from yesterday', () => {
  expect(timeAgo(undefined)).toBe('offline');
  expect(clock(Date.now() - MINUTE)).toBe('18:29');
  expect(clock(Date.now() - DAY)).toMatch(/^4 mai 18:30$/);
});

test.each([
  [{ game: 'remi', tableId: '3', tableName: 'Remi 3' }, 'stă la 3'],
  [{ game: 'remi', tableId: '3', tableName: 'Remi' }, 'stă la o masă'],
  [{ game: 'remi', tableId: '3', tableName: 'Masa VIP' }, 'stă la Masa VIP'],
  [{ game: 'remi' }, 'joacă acum'],
])('friend at %o: shows "%s"', (where, expected) => {
  expect(activityText(where)).toBe(expected);
});

test.each([
  [{ game: 'roulette', tableName: 'Masa VIP' }, 'joacă Ruletă europeană · Masa VIP'],
  [{ game: 'roulette', tableName: 'Ruletă europeană 2' }, 'joacă Ruletă europeană 2'],
  [{ game: 'roulette' }, 'joacă Ruletă europeană'],
  [{ game: 'altceva' }, 'joacă altceva'],
])('friend at %o, including the game: shows "%s"', (where, expected) => {
  expect(playing(where)).toBe(expected);
});

test('returns addresses only for games of the portal', () => {
  expect(gamePageHref('sah', 'a b')).toBe('games/sah/index.html?table=a%20b');
  for (const id of ['../../evil', '__proto__', 'https://evil.example', ''])
    expect(gamePageHref(id)).toBeUndefined();
});
