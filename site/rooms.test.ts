import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path/posix';
import { expect, test } from 'vitest';

const ROOMS = ['base', 'texts', 'player', 'shell', 'screens', 'lobby', 'cont', 'pages', 'games'];
const place = (file: string): number => ROOMS.indexOf(file.split('/')[0]);

/**
 * Matches all relative paths to files outside the folder (code, types, styles, pictures). Patterns
 * with * are ignored, because they only collect the existing games.
 */
const OUTSIDE = /['"(](\.\.\/[^'")*]+)['")]/g;

test('every folder of site/ imports only from itself and earlier layers', () => {
  const files = readdirSync('site', { recursive: true, encoding: 'utf8' });
  const wrong = files
    .filter(file => /(?<!\.test)\.ts$|\.css$/.test(file))
    .flatMap(file =>
      [...readFileSync(`site/${file}`, 'utf8').matchAll(OUTSIDE)]
        .map(([, address]) => join(file, '..', address))
        .filter(target => place(target) > place(file))
        .map(target => `${file} → ${target}`),
    );
  expect(wrong).toEqual([]);
});
