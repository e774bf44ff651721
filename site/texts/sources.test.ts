import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';
import { expect, test } from 'vitest';
import { pages } from '../pages/list.ts';
import { COMMON } from './dictionary.ts';
import type { Dictionary } from './lookup.ts';
import { type Reader, reader } from './testing/reader.ts';
import { sentences } from './testing/sentences.ts';

/** Files whose texts players never read in another language. */
const UNTRANSLATED_FILES = [
  /^server\/(base|door)\/|^server\/(config-files|config-syntax|settings|portal|launch|ledger|accounts\/mail)\.ts/, // for operators
  /^logic\/portal\/settings\/(accepted|readers)\.ts/, // for operators
  /^site\/texts\/|push-texts\.ts/, // the translation code itself
  /^site\/games\/turneu|screens\/tourney\/|markup\/tournament\.ts/, // only in Romanian
  /notificari\.ts|frame\/first\.ts/, // shown before a dictionary is loaded
  /party\/(fazan\/|arena-intrebari)|match\/names\.ts/, // word games, names of bots
  /portal\/play\.ts/, // names of published rule objects
];

/** Names and terms that are the same in every language. */
const UNTRANSLATED_NAMES = [
  'Veskora|Google|Facebook|Apple|Română|English|Français|Magyar|STERGE|Masă · Masa 7|Ferestre',
  'PASS LINE|ODDS|Odds|ODDS PASS|COME|FIELD|ON|OFF|SPIN|SPLIT|DOUBLE|STAND|HIT',
  'FOLD|CALL|RAISE|BET|SB|BB|WILD',
  'Tiers du cylindre|Voisins du zéro|Orphelins|EXTRA|DINER',
  'Unter|Ober|UNTER|OBER|CRAI|AS|VII|VIII|IX|Joker (joker)',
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
    for (const module of modulesOf([...scripts, `site/${dirname(file)}/page.ts`]))
      found.set(module, (found.get(module) ?? new Set()).add(read));
  }
  return found;
}

test('every sentence that players may read has its translations', () => {
  const missing: Record<string, string[]> = {};
  const readers = readersByFile();
  const files = ['logic', 'site', 'server'].flatMap(folder =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map(file => `${folder}/${file}`),
  );
  for (const file of files) {
    if (!/(?<!\.test|\.d)\.ts$/.test(file) || file.includes('/testing/')) continue;
    if (UNTRANSLATED_FILES.some(each => each.test(file))) continue;
    const said = sentences(file, readFileSync(file, 'utf8')).flatMap(text => text.split('\n'));
    const uncommon = [...new Set(said)].filter(isText).filter(text => common(text).some(isText));
    const left = [...(readers.get(file) ?? [everything])]
      .flatMap(read => uncommon.flatMap(read))
      .filter(isText);
    if (left.length > 0) missing[file] = [...new Set(left)];
  }
  expect(missing).toEqual({});
});
