import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path/posix';
import { expect, test } from 'vitest';
import { LANGS } from '../../logic/base/languages.ts';
import { nameWithoutRole } from '../../logic/slots/theme.ts';
import { pages } from '../pages/list.ts';
import { COMMON } from './dictionary.ts';
import type { Dictionary } from './lookup.ts';
import { type Reader, reader } from './testing/reader.ts';
import { sentences } from './testing/sentences.ts';

/** Files and folders whose texts players never read in another language. */
const UNTRANSLATED_FILES = [
  // For operators.
  'server/base/',
  'server/door/',
  'server/accounts/mail',
  'server/config-files.ts',
  'server/config-syntax.ts',
  'server/launch.ts',
  'server/settings.ts',
  'logic/portal/settings/accepted.ts',
  'logic/portal/settings/readers.ts',
  // The translation code itself.
  'site/texts/',
  'server/social/push-texts.ts',
  // Only available in Romanian.
  'site/games/turneu',
  'site/pages/markup/tournament.ts',
  'site/screens/tourney/',
  // Shown before a dictionary is loaded.
  'site/pages/notificari.ts',
  'site/shell/app/notificari.ts',
  'site/shell/frame/first.ts',
  // Word games, and names of computer players.
  'logic/match/names.ts',
  'logic/party/arena-intrebari.ts',
  'logic/party/fazan/',
];

/** Names and terms that are the same in every language. */
const UNTRANSLATED_NAMES = [
  'Google|Facebook|Apple|STERGE|Masă · Masa 7|Ferestre',
  'PASS LINE|ODDS|Odds|ODDS PASS|COME|FIELD|ON|OFF|SPIN|SPLIT|DOUBLE|STAND|HIT',
  'FOLD|CALL|RAISE|BET|SB|BB|WILD',
  'Tiers du cylindre|Voisins du zéro|Orphelins|EXTRA|DINER',
  'Unter|Ober|UNTER|OBER|CRAI|AS|VII|VIII|IX|Joker (joker)',
  ...LANGS.map(({ name }) => name),
].flatMap(line => line.split('|'));

const own = import.meta.glob<Dictionary>('../**/texts.json', { eager: true, import: 'default' });

const CODE =
  /^Ad □|^(GET|POST|NF[CD]|Bearer|Digit|Europe|LIGHT|MEDIUM|HEAVY|BAD)\b|ON CONFLICT|^([2-9TJQKA][cdhs]\b ?)+$/;

/**
 * Whether a string looks like a text for players: Romanian letters, an initial capital or words in
 * capitals, but neither code nor an English error message.
 */
const isText = (text: string): boolean =>
  /<\w|^[\w-]+="|[ăâîșțĂÂÎȘȚ]|^[^\w□]*([A-Z][a-z]+(\W|$)|[A-Z]{2,}( [A-Z]+)*$)/.test(text) &&
  !CODE.test(text) &&
  !/\b(the|is|no|not|cannot|needs|must|can|still|from|lost)\b/i.test(text);

/** Returns these files and all modules that they import, directly or indirectly. */
function modulesOf(roots: string[]): Set<string> {
  const seen = new Set<string>();
  const visit = (file: string): void => {
    if (seen.has(file) || !/^site\/.*\.ts$/.test(file) || !existsSync(file)) return;
    seen.add(file);
    for (const [, path] of readFileSync(file, 'utf8').matchAll(/(?:from|import\()\s*'(\.[^']+)'/g))
      visit(join(dirname(file), path));
  };
  roots.forEach(visit);
  return seen;
}

const everything = reader([COMMON, ...Object.values(own)], UNTRANSLATED_NAMES);
const common = reader([COMMON], UNTRANSLATED_NAMES);

/**
 * Returns for each file the readers of all pages that load it. A reader finds texts that are
 * missing from its page's dictionaries.
 */
function readersByFile(): Map<string, Set<Reader>> {
  const readers = new Map<string, Reader>();
  const found = new Map<string, Set<Reader>>();
  for (const { file, scripts, texts = [] } of pages) {
    if (!scripts.includes('site/shell/frame/translation.ts')) continue;
    const key = texts.join();
    const dictionaries = texts.map(folder => own[`../${folder.replace('site/', '')}/texts.json`]);
    const read =
      readers.get(key) ?? reader([COMMON, ...dictionaries.filter(Boolean)], UNTRANSLATED_NAMES);
    readers.set(key, read);
    const theme = `logic/slots/themes/${basename(dirname(file))}.ts`;
    for (const module of [...modulesOf([...scripts, `site/${dirname(file)}/page.ts`]), theme])
      found.set(module, (found.get(module) ?? new Set()).add(read));
  }
  return found;
}

const files = ['logic', 'site', 'server'].flatMap(folder =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' }).map(file => `${folder}/${file}`),
);

test('every path in UNTRANSLATED_FILES exists', () => {
  const exists = (path: string) => files.some(file => file.startsWith(path));
  expect(UNTRANSLATED_FILES.filter(path => !exists(path))).toEqual([]);
});

const WHERE_TO_ADD =
  "Add the translations to the screen's texts.json, to site/texts/ if any page may show the text, or to logic/portal/game-names.json if it is a game's name";

test('every sentence that players may read has its translations', () => {
  const missing: Record<string, string[]> = {};
  const readers = readersByFile();
  for (const file of files) {
    if (!/(?<!\.test|\.d)\.ts$/.test(file) || file.includes('/testing/')) continue;
    if (UNTRANSLATED_FILES.some(path => file.startsWith(path))) continue;
    const said = sentences(file, readFileSync(file, 'utf8')).flatMap(text => text.split('\n'));
    // Rules and messages name a slot machine's symbol without its role, such as "(wild)".
    if (file.startsWith('logic/slots/themes/')) said.push(...said.map(nameWithoutRole));
    const uncommon = [...new Set(said)].filter(isText).filter(text => common(text).some(isText));
    const left = [...(readers.get(file) ?? [everything])]
      .flatMap(read => uncommon.flatMap(read))
      .filter(isText);
    if (left.length > 0) missing[file] = [...new Set(left)];
  }
  expect(missing, WHERE_TO_ADD).toEqual({});
});
