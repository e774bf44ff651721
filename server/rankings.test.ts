import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openStore } from './base/store.ts';
import { openRankings } from './rankings.ts';

test("ranking: the older account wins a tie, and banned players don't count", () => {
  const folder = mkdtempSync(join(tmpdir(), 'rankings-'));
  const store = openStore(folder);
  const WEEK = 7 * 86_400_000;
  let now = Date.parse('2026-03-04T12:00+02:00');
  const { add, raise, read } = openRankings(store, () => now);
  for (let id = 1; id <= 14; id++) {
    store.run(
      'INSERT INTO players (name, name_key, created_at, last_seen, banned) VALUES (?, ?, 0, 0, ?)',
      `P${id}`,
      '',
      id === 2 ? 'cheats' : null,
    );
    add('slots', id, id <= 3 ? 40 : 10);
    add('slots', id, 5);
  }
  expect(
    read('slots', 3)
      .top.slice(0, 3)
      .map(({ id }) => id),
  ).toEqual([1, 3, 4]);
  expect(read('slots', 3).top.length).toBe(10);
  expect(read('slots', 3).me).toEqual({ rank: 2, points: 45 });
  expect(read('slots', 14).me).toEqual({ rank: 13, points: 15 });

  raise('pinball', 5, 900);
  raise('pinball', 5, 300);
  expect(read('pinball', 5)).toMatchObject({ top: [{ id: 5 }], me: { rank: 1, points: 900 } });
  now += WEEK;
  expect(read('slots', 3)).toEqual({ top: [], me: null });
  store.close();
  rmSync(folder, { recursive: true });
});
