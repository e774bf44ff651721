import { expect, test } from 'vitest';
import { VeskCatalog } from './catalog.ts';

const { GAMES, effective } = VeskCatalog;
const listed = (games?: object) => new Map(effective({ games }).map(g => [g.id, g]));

test('every game is listed once and enabled, with a badge or an empty text', () => {
  const all = listed();
  expect([...all.keys()]).toEqual(GAMES.map(g => g.id));
  expect([...all.values()].every(g => g.enabled)).toBe(true);
  expect([...all.values()].filter(g => typeof g.badge !== 'string')).toEqual([]);
  expect(all.get('egipt')?.badge).toBe('');
});

test.each([
  [{ level: '6' }, { level: 6 }],
  [{ level: 0 }, { level: 0 }],
  [{ level: '' }, { level: 1 }],
  [{ level: 'x' }, { level: 1 }],
  [{ enabled: 0 }, { enabled: true }],
  [{ enabled: false }, { enabled: false, badge: 'NOU' }],
  [{ badge: '' }, { badge: '' }],
  [{ name: 'Alt nume' }, { name: 'Durarir Izedivi' }],
])('override %o gives %o', (own, expected) => {
  expect(listed({ fructe: own }).get('fructe')).toMatchObject(expected);
});
