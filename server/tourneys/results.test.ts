import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openStore } from '../base/store.ts';
import { openResults } from './results.ts';

test('a champion who hides the profile is named only to themselves', () => {
  const folder = mkdtempSync(join(tmpdir(), 'results-'));
  const store = openStore(folder);
  const add = (name: string, hidden: number) =>
    store.run(
      `INSERT INTO players (name, name_key, hide_profile, created_at, last_seen)
       VALUES (?, ?, ?, 0, 0)`,
      name,
      name,
      hidden,
    ).id;
  const [ana, dan] = [add('Ana', 1), add('Dan', 0)];
  const results = openResults(store, () => 0);
  results.keep('sah', 2, undefined, [
    { uid: ana, place: 1, prize: 100 },
    { uid: dan, place: 2, prize: 50 },
  ]);
  const namesFor = (viewer: number) => {
    const { rows, winners } = results.leaderboard('sah', 'all', viewer);
    return [...rows.map(({ name }) => name), winners[0].winner?.name];
  };
  expect(namesFor(ana)).toEqual(['Ana', 'Dan', 'Ana']);
  expect(namesFor(dan)).toEqual(['Jucător', 'Dan', 'Jucător']);
  store.close();
  rmSync(folder, { recursive: true });
});
