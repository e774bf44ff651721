import { describe, expect, test } from 'vitest';
import { LANGS } from '../../logic/base/languages.ts';
import { pages } from '../pages/list.ts';
import { COMMON } from './dictionary.ts';
import { type Dictionary, normalMarkup, tooVague } from './lookup.ts';

const own = import.meta.glob<Dictionary>('../**/texts.json', { eager: true, import: 'default' });

/**
 * Indexes of an entry's translations: one for each language except Romanian, in the order of LANGS.
 */
const COLUMNS = LANGS.slice(1).map((_, column) => column);

/** Returns the dictionaries that a page uses: first those of the page, then the shared one. */
const readBy = (texts: string[] = []): Dictionary[] => [
  ...texts.map(folder => own[`../${folder.replace('site/', '')}/texts.json`] ?? {}),
  COMMON,
];
const ALL: Dictionary[] = [...Object.values(own), COMMON];

const placeholders = (text: string): string[] => (text.match(/\{\d+\}/g) ?? []).sort();
const tags = (text: string): string[] => (text.match(/<[^>]+>/g) ?? []).sort();

/** Returns a description of each fault in a dictionary entry. */
function faults(key: string, translations: readonly string[]): string[] {
  const found: string[] = [];
  const check = (right: boolean, fault: string) => right || found.push(`${fault}: ${key}`);
  check(/[A-Za-z\u00c0-\u017e]/.test(key), 'no letter, never looked up');
  check(!tooVague(key), 'too few words around its placeholders');
  check(key === normalMarkup(key), 'white space or line breaks not in normal form');
  check(new Set(placeholders(key)).size === placeholders(key).length, 'a placeholder twice');
  check(translations.length === COLUMNS.length, 'a translation missing or too many');
  for (const text of translations) {
    check(text.trim() !== '' && text === text.trim(), 'a translation empty or with loose spaces');
    check(`${placeholders(text)}` === `${placeholders(key)}`, `other placeholders in "${text}"`);
    check(`${tags(text)}` === `${tags(key)}`, `other tags in "${text}"`);
  }
  return found;
}

test('every dictionary entry has all translations, with the same placeholders and tags as the key', () => {
  const entries = ALL.flatMap(texts => Object.entries(texts));
  expect(entries.flatMap(([key, translations]) => faults(key, translations))).toEqual([]);
});

test('no page finds the same text in two dictionaries', () => {
  const twice = pages.flatMap(({ file, texts }) => {
    const keys = readBy(texts).flatMap(each => Object.keys(each));
    return keys.filter((key, at) => keys.indexOf(key) !== at).map(key => `${file}: ${key}`);
  });
  expect(twice).toEqual([]);
});

/** Labels that are also ordinary words, whose translation depends on the sentence. */
const ORDINARY_WORDS = ['BONUS', 'CĂRȚI', 'MOARĂ'];

/**
 * Returns advice for each translation that names a button in other words than the button itself.
 */
function misnamed(sentence: string, dictionary: Dictionary): string[] {
  if (!/\p{Ll}/u.test(sentence)) return [];
  const capitals = sentence.match(/\p{Lu}{2,}(?:[ -]\p{Lu}{2,})*/gu) ?? [];
  return capitals
    .filter(label => dictionary[label] && !ORDINARY_WORDS.includes(label))
    .flatMap(label =>
      dictionary[sentence].flatMap((translation, column) => {
        const name = dictionary[label][column];
        if (translation.includes(name)) return [];
        return `${label} is translated as "${name}", so use these words in "${translation}"`;
      }),
    );
}

test('sentences name buttons as the buttons themselves are translated', () => {
  const wrong = pages.flatMap(({ texts }) => {
    const dictionary: Dictionary = Object.assign({}, ...readBy(texts));
    return Object.keys(dictionary).flatMap(sentence => misnamed(sentence, dictionary));
  });
  expect([...new Set(wrong)]).toEqual([]);
});

test('translating a translation again never gives the original text', () => {
  const circles = pages.flatMap(({ file, texts }) => {
    const dictionary: Dictionary = Object.assign({}, ...readBy(texts));
    return COLUMNS.flatMap(column =>
      Object.keys(dictionary)
        .filter(key => {
          const seen = new Set<string>();
          let text = key;
          while (dictionary[text] && !seen.has(text)) {
            seen.add(text);
            text = dictionary[text][column];
          }
          return text === key && seen.size > 1;
        })
        .map(key => `${file}: ${key}`),
    );
  });
  expect(circles).toEqual([]);
});

describe('the texts of close buttons are translated into every language', () => {
  // The round × of a window finds the window's own close button by these words and clicks it.
  test.each(['ÎNCHIDE', 'NU', 'OK', 'ANULEAZĂ', 'ÎNAPOI', 'ÎNAPOI LA JOC', 'RENUNȚĂ'])(
    '%s',
    word => {
      expect(COMMON[word]).toHaveLength(COLUMNS.length);
    },
  );
});
