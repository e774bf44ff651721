import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';
import type { Page } from '../markup/page.ts';

/**
 * Folders of site/ as they build on each other. A later one has the last word, and so has a folder
 * over the one that it lies in.
 */
const FLOORS = [
  'base',
  'texts',
  'player',
  'shell',
  'screens/tables',
  'screens/cards',
  'screens/dice',
  'screens/gamble',
  'screens',
  'lobby',
  'cont',
  'pages',
  'games',
];
const floorOf = (sheet: string): number =>
  FLOORS.findIndex(folder => sheet.startsWith(`site/${folder}/`));
const depth = (sheet: string): number => sheet.split('/').length;

/** Sheets of these folders belong to their pages; those before are the same on all. */
export const isOwn = (sheet: string): boolean => floorOf(sheet) >= FLOORS.indexOf('screens/tables');

/** Nearly all pages need these, so all have them. */
const EVERYWHERE = [
  'site/base/look.css',
  'site/shell/frame/curtain.css',
  'site/shell/frame/game-windows.css',
  'site/shell/bar/topbar.css',
];

/** What a module imports to run; types bring nothing along. */
const IMPORTS = /^(?:import|export)\s(?!type\s)(?:[^'";]*\sfrom\s)?'(\.[^']+)';$/gm;

/**
 * All style sheets that a page starts with, from the top folder. The document names them in this
 * order, so that it hangs neither on who imports whom nor on how the build groups the modules.
 */
export function stylesOf({ scripts }: Page): string[] {
  const seen = new Set<string>();
  const sheets: string[] = [];
  const visit = (file: string): void => {
    if (seen.has(file)) return;
    seen.add(file);
    if (file.endsWith('.css')) sheets.push(file);
    if (!file.endsWith('.ts')) return;
    for (const [, path] of readFileSync(file, 'utf8').matchAll(IMPORTS))
      visit(join(dirname(file), path));
  };
  for (const file of [...EVERYWHERE, ...scripts]) if (file.includes('/')) visit(file);
  return sheets.sort((a, b) => floorOf(a) - floorOf(b) || depth(a) - depth(b));
}
