import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';
import { parseSync } from 'vite';
import type { Page } from '../markup/page.ts';

/**
 * Folders of site/ in the order of their layers. Styles of a later folder override those of an
 * earlier one; styles of a subfolder override those of its parent folder.
 */
const LAYERS = [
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
const layerOf = (sheet: string): number =>
  LAYERS.findIndex(folder => sheet.startsWith(`site/${folder}/`));
const depth = (sheet: string): number => sheet.split('/').length;

/**
 * Returns whether each page gets its own copy of a style sheet. The sheets of the folders before
 * `screens/tables` are shared instead.
 */
export const isCopiedPerPage = (sheet: string): boolean =>
  layerOf(sheet) >= LAYERS.indexOf('screens/tables');

/** Style sheets for all pages, because nearly all need them. */
const EVERYWHERE = [
  'site/base/look.css',
  'site/shell/frame/curtain.css',
  'site/shell/frame/game-windows.css',
  'site/shell/bar/topbar.css',
];

/** Results of `importsOf`, so that modules shared by several pages are parsed only once. */
const parsed = new Map<string, string[]>();

/**
 * Returns the paths of all modules and style sheets that are loaded together with this module.
 * Imports of types load nothing.
 */
export function importsOf(source: string): string[] {
  let paths = parsed.get(source);
  if (!paths) {
    paths = [];
    for (const statement of parseSync('module.ts', source).program.body) {
      if (!('source' in statement) || !statement.source) continue;
      const isImport = statement.type === 'ImportDeclaration';
      const kind = isImport ? statement.importKind : statement.exportKind;
      if (kind !== 'type') paths.push(statement.source.value);
    }
    parsed.set(source, paths);
  }
  return paths;
}

/**
 * Returns the paths of all style sheets that a page needs at the start, sorted by layer. The
 * document links them in this order; otherwise, their order would depend on how the build groups
 * the modules.
 */
export function stylesOf({ scripts }: Page): string[] {
  const seen = new Set<string>();
  const sheets: string[] = [];
  const visit = (file: string): void => {
    if (seen.has(file)) return;
    seen.add(file);
    if (file.endsWith('.css')) sheets.push(file);
    // logic/ never imports styles, because it also runs without a page.
    if (!file.endsWith('.ts') || file.startsWith('logic/')) return;
    for (const path of importsOf(readFileSync(file, 'utf8')))
      if (path.startsWith('.')) visit(join(dirname(file), path));
  };
  for (const file of [...EVERYWHERE, ...scripts]) if (file.includes('/')) visit(file);
  return sheets.sort((a, b) => layerOf(a) - layerOf(b) || depth(a) - depth(b));
}
