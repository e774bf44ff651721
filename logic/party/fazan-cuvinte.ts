import { COMMON } from './fazan/common.ts';
import { formsOf, norm } from './fazan/forms.ts';
import { MORE } from './fazan/more.ts';

// The dictionary of Fazan. Words are compared by keys that ignore case, diacritics, spaces and
// punctuation.

export interface Category {
  id: string;
  name: string;
  icon: string;
  /** What the player has to enter ("un fruct"), for the hint in the answer field. */
  ask: string;
}

const CATS: Category[] = [
  { id: 'fructe', name: 'Fructe', icon: '🍎', ask: 'un fruct' },
  { id: 'legume', name: 'Legume', icon: '🥕', ask: 'o legumă' },
  { id: 'animale', name: 'Animale', icon: '🦊', ask: 'un animal' },
  { id: 'tari', name: 'Țări', icon: '🌍', ask: 'o țară' },
  { id: 'orase', name: 'Orașe din România', icon: '🏙️', ask: 'un oraș din România' },
  { id: 'nume', name: 'Nume de persoane', icon: '👤', ask: 'un prenume' },
  { id: 'meserii', name: 'Meserii', icon: '🛠️', ask: 'o meserie' },
  { id: 'plante', name: 'Plante și flori', icon: '🌸', ask: 'o plantă sau floare' },
  { id: 'sporturi', name: 'Sporturi', icon: '⚽', ask: 'un sport' },
  { id: 'instrumente', name: 'Instrumente muzicale', icon: '🎻', ask: 'un instrument muzical' },
  { id: 'mancaruri', name: 'Mâncăruri', icon: '🍲', ask: 'o mâncare' },
  { id: 'obiecte', name: 'Obiecte din casă', icon: '🏠', ask: 'un obiect din casă' },
];

const PROPER = new Set(['tari', 'orase', 'nume']);
/** Categories that accept no extra words: "Alba Neagră" doesn't count as "Alba". */
const EXACT_CATEGORIES = new Set(['tari', 'orase']);
const SMALL = new Set(['și', 'de', 'lui', 'ale']);
/** Endings of the definite article, which players may add: "lupul" counts as "lup". */
const ENDINGS = ['ul', 'le', 'l', 'lui', 'a', 'i'];

/**
 * Categories in which words such as "cuțit" and "ceas" may have plurals in -e or -uri ("cuțite",
 * "ceasuri").
 */
const WITH_E = new Set(['meserii', 'instrumente', 'mancaruri', 'obiecte']);

type Word = string[];
const split = (list: string): Word[] => list.split('|').map(word => word.split('/'));

/**
 * The best-known words of each category. Only these decide which letters a round can have and what
 * computer players answer.
 */
const common = new Map(
  Object.entries(COMMON).map(([id, list]) => [
    id,
    split(list).map(([word]) => ({ word, letter: norm(word)[0] })),
  ]),
);

/**
 * For each category, maps the key of every accepted form to the key of its word ("mere" to "mar").
 */
const dictionaries = new Map<string, Map<string, string>>();

function buildDictionary(id: string): Map<string, string> {
  const book = new Map<string, string>();
  const words = [...split(COMMON[id]), ...split(MORE[id])];
  const keys = words.map(([word]) => norm(word));
  const add = (formsOfWord: (form: string) => string[]) => {
    for (const [i, forms] of words.entries()) {
      for (const key of forms.flatMap(formsOfWord)) if (!book.has(key)) book.set(key, keys[i]);
    }
  };
  add(form => [norm(form)]);
  const plural = PROPER.has(id) ? 'none' : WITH_E.has(id) ? 'i or e' : 'i';
  // Plurals are added last, so that they can't replace a word with the same key.
  add(form => formsOf(form, plural));
  return book;
}

function find(book: Map<string, string>, key: string): string | undefined {
  if (key.length < 2) return undefined;
  const exact = book.get(key);
  if (exact) return exact;
  for (const ending of ENDINGS) {
    if (!key.endsWith(ending) || key.length < ending.length + 2) continue;
    const stem = book.get(key.slice(0, -ending.length));
    if (stem) return stem;
  }
  return undefined;
}

/**
 * Returns an answer with only its Latin letters, spaces and hyphens, because the other players will
 * read it.
 */
const readable = (raw: unknown): string =>
  [...String(raw ?? '').normalize('NFC')]
    .map(char => (norm(char) || char === '-' ? char : ' '))
    .join('')
    .match(/[ -]?[^ -]+/g)
    ?.join('')
    .replace(/^[ -]/, '') ?? '';

/**
 * Looks up an answer in the dictionary. Returns the word's key and the part of the answer that
 * names the word, or null if the word is unknown.
 */
function accepted(catId: string, raw: unknown): { key: string; text: string } | null {
  if (!common.has(catId)) return null;
  // A category has many words, so its dictionary is only built when the first answer arrives.
  const book = dictionaries.get(catId) ?? buildDictionary(catId);
  dictionaries.set(catId, book);
  let text = readable(raw);
  while (text) {
    const key = find(book, norm(text));
    if (key) return { key, text };
    if (EXACT_CATEGORIES.has(catId)) return null;
    // Drop the last word and try again: "ceas de buzunar" counts as "ceas".
    text = text.replace(/(^|[ -])[^ -]+$/, '');
  }
  return null;
}

const lookup = (catId: string, raw: unknown): string | null => accepted(catId, raw)?.key ?? null;

const byLetter = (catId: string, letter: string): string[] =>
  (common.get(catId) ?? [])
    .filter(each => each.letter === letter.toLowerCase())
    .map(({ word }) => word);

const capital = (text: string): string => {
  const [first = '', ...rest] = text;
  return first.toUpperCase() + rest.join('');
};

/**
 * Returns a word as players see it: names with all their capitals, other words with a capital first
 * letter.
 */
function nice(word: unknown, catId: string): string {
  const text = String(word ?? '').trim();
  if (!PROPER.has(catId)) return capital(text);
  return text
    .split(' ')
    .map((part, i) => {
      const low = part.toLowerCase();
      return i > 0 && SMALL.has(low) ? low : part.split('-').map(capital).join('-');
    })
    .join(' ');
}

export const FazanWords = { CATS, norm, accepted, lookup, byLetter, nice };
