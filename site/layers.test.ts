import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path/posix';
import { expect, test } from 'vitest';

const LAYERS = ['base', 'texts', 'player', 'shell', 'screens', 'lobby', 'cont', 'pages', 'games'];
const layerOf = (file: string): number => LAYERS.indexOf(file.split('/')[0]);

/**
 * Matches all relative paths to files outside the folder (code, types, styles, pictures). Patterns
 * with * are ignored, because they only collect the existing games.
 */
const RELATIVE_PATHS = /['"(](\.\.\/[^'")*]+)['")]/g;

test('every folder of site/ imports only from itself and earlier layers', () => {
  const files = readdirSync('site', { recursive: true, encoding: 'utf8' });
  const wrong = files
    .filter(file => /(?<!\.test)\.ts$|\.css$/.test(file))
    .flatMap(file =>
      [...readFileSync(`site/${file}`, 'utf8').matchAll(RELATIVE_PATHS)]
        .map(([, address]) => join(file, '..', address))
        .filter(target => layerOf(target) > layerOf(file))
        .map(target => `${file} → ${target}`),
    );
  expect(wrong).toEqual([]);
});
