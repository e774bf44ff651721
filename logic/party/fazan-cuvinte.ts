import { COMMON } from './fazan/common.ts';
import { formsOf, norm } from './fazan/forms.ts';
import { MORE } from './fazan/more.ts';

// What Fazan knows about words. Case, diacritics, spaces and signs never matter: words are
// compared by their keys.

export interface Category {
  id: string;
  name: string;
  icon: string;
  /** What the answer field asks for. */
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
/** "Alba Neagră" is not "Alba". */
const PLACES = new Set(['tari', 'orase']);
const SMALL = new Set(['și', 'de', 'lui', 'ale']);
/** The definite article, as players add it: "lupul" is "lup". */
const ENDINGS = ['ul', 'le', 'l', 'lui', 'a', 'i'];

/** Where several may end in -e: "cuțite", "farmaciste". */
const WITH_E = new Set(['meserii', 'instrumente', 'mancaruri', 'obiecte']);

type Word = string[];
const split = (list: string): Word[] => list.split('|').map(word => word.split('/'));

/** The words that come to everybody's mind: what a round may ask and computers write. */
const common = new Map(
  Object.entries(COMMON).map(([id, list]) => [
    id,
    split(list).map(([word]) => ({ word, letter: norm(word)[0] })),
  ]),
);

/** By category: every accepted key, with the key of the word that it stands for. */
const books = new Map<string, Map<string, string>>();

function read(id: string): Map<string, string> {
  const book = new Map<string, string>();
  const words = [...split(COMMON[id]), ...split(MORE[id])];
  const keys = words.map(([word]) => norm(word));
  const add = (formsOfWord: (form: string) => string[]) => {
    for (const [i, forms] of words.entries()) {
      for (const key of forms.flatMap(formsOfWord)) if (!book.has(key)) book.set(key, keys[i]);
    }
  };
  add(form => [norm(form)]);
  // A plural never hides a word of its own.
  const plural = PROPER.has(id) ? 'none' : WITH_E.has(id) ? 'i or e' : 'i';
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

/** An answer's words as others may read them: without the signs and letters that keys pass over. */
const readable = (raw: unknown): string =>
  [...String(raw ?? '').normalize('NFC')]
    .map(char => (norm(char) || char === '-' ? char : ' '))
    .join('')
    .match(/[ -]?[^ -]+/g)
    ?.join('')
    .replace(/^[ -]/, '') ?? '';

/** The word that an answer stands for, and as much of the answer as says it; null without one. */
function accepted(catId: string, raw: unknown): { key: string; text: string } | null {
  if (!common.has(catId)) return null;
  // Thousands of words: each category waits for its first answer.
  const book = books.get(catId) ?? read(catId);
  books.set(catId, book);
  let text = readable(raw);
  while (text) {
    const key = find(book, norm(text));
    if (key) return { key, text };
    if (PLACES.has(catId)) return null;
    // "Ceas de buzunar" is a "ceas": who writes more words says more exactly what is meant.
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

/** A word as it is shown: names with their capitals, all else with the first one. */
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
