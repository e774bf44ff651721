import { existsSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { houseGames } from '../../logic/games.ts';
import { pages } from './list.ts';

test('every file that a page loads exists', () => {
  const files = new Set(pages.flatMap(page => page.scripts.filter(name => name.includes('/'))));
  const missing = [...files].filter(file => !existsSync(file));
  expect(missing, 'Add these files').toEqual([]);
});

test('every house game starts its screen', () => {
  const screens = Object.keys(houseGames)
    .map(id => `site/games/${id}/main.ts`)
    .filter(existsSync);
  const empty = screens.filter(file => !/\bstart\(\)/.test(readFileSync(file, 'utf8')));
  expect(empty, 'Call `start()` at the end; until then, the screen stays empty').toEqual([]);
});
