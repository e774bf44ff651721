import { describe, expect, test } from 'vitest';
import { AREAS, I18N_DICT } from './dictionary.ts';
import { normal, tooVague } from './lookup.ts';

const placeholders = (text: string): string[] => (text.match(/\{\d+\}/g) ?? []).sort();
const tags = (text: string): string[] => (text.match(/<[^>]+>/g) ?? []).sort();

/** What is wrong with an entry, in words. */
function faults(key: string, translations: readonly string[]): string[] {
  const found: string[] = [];
  const check = (right: boolean, fault: string) => right || found.push(`${fault}: ${key}`);
  check(/[A-Za-z\u00c0-\u017e]/.test(key), 'no letter, never looked up');
  check(!tooVague(key), 'too few words around its placeholders');
  check(key === normal(key), 'white space or line breaks not in normal form');
  check(new Set(placeholders(key)).size === placeholders(key).length, 'a placeholder twice');
  check(translations.length === 3, 'not three translations');
  for (const text of translations) {
    check(text.trim() !== '' && text === text.trim(), 'a translation empty or with loose spaces');
    check(`${placeholders(text)}` === `${placeholders(key)}`, `other placeholders in "${text}"`);
    check(`${tags(text)}` === `${tags(key)}`, `other tags in "${text}"`);
  }
  return found;
}

test('every entry can be used as it stands', () => {
  const entries = Object.entries(I18N_DICT);
  expect(entries.flatMap(([key, translations]) => faults(key, translations))).toEqual([]);
});

test('no text stands in two files', () => {
  const keys = Object.values(AREAS).flatMap(area => Object.keys(area));
  expect(keys.filter((key, at) => keys.indexOf(key) !== at)).toEqual([]);
});

test('no translation leads back to its own key by way of another', () => {
  const circles = [0, 1, 2].flatMap(column =>
    Object.keys(I18N_DICT).filter(key => {
      const seen = new Set<string>();
      let text = key;
      while (I18N_DICT[text] && !seen.has(text)) {
        seen.add(text);
        text = I18N_DICT[text][column];
      }
      return text === key && seen.size > 1;
    }),
  );
  expect(circles).toEqual([]);
});

describe('the words that close a window are known in every language', () => {
  // The round × of the windows finds its button by these words.
  test.each(['ÎNCHIDE', 'NU', 'OK', 'ANULEAZĂ', 'ÎNAPOI', 'ÎNAPOI LA JOC', 'RENUNȚĂ'])(
    '%s',
    word => {
      expect(I18N_DICT[word]).toHaveLength(3);
    },
  );
});
