import { ALIAS, WORDS } from './fazan/lists.ts';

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
const SMALL = new Set(['și', 'de', 'lui', 'ale']);
/** The definite article, as players add it: "lupul" is "lup". */
const ENDINGS = ['ul', 'le', 'l', 'lui', 'a', 'i'];

/** The key of a word: its bare letters. */
const norm = (text: unknown): string =>
  String(text ?? '')
    .toLowerCase()
    .normalize('NFD')
    .replace(/[^a-z]/g, '');

interface Book {
  /** Every accepted key, with the key of the word that it stands for. */
  keys: Map<string, string>;
  /** The words as they are shown. */
  words: string[];
}

function read(words: string, aliases: string): Book {
  const meant = new Map<string, string>();
  for (const pair of aliases.split('|')) {
    const [form, word] = pair.split('=').map(norm);
    if (form && word && form !== word) meant.set(form, word);
  }
  const book: Book = { keys: new Map(), words: [] };
  for (const word of words.split('|')) {
    const key = norm(word);
    if (!key || meant.has(key) || book.keys.has(key)) continue;
    book.keys.set(key, key);
    book.words.push(word);
  }
  for (const [form, word] of meant) if (book.keys.has(word)) book.keys.set(form, word);
  return book;
}

const books = new Map(
  Object.entries(WORDS).map(([id, words]) => [
    id,
    read(words, (ALIAS as Record<string, string>)[id] ?? ''),
  ]),
);

/** The key of the word that an answer stands for; null where the category has none. */
function lookup(catId: string, raw: unknown): string | null {
  const keys = books.get(catId)?.keys;
  const key = norm(raw);
  if (!keys || key.length < 2) return null;
  const exact = keys.get(key);
  if (exact) return exact;
  for (const ending of ENDINGS) {
    if (!key.endsWith(ending) || key.length < ending.length + 2) continue;
    const stem = keys.get(key.slice(0, -ending.length));
    if (stem) return stem;
  }
  return null;
}

const byLetter = (catId: string, letter: string): string[] =>
  books.get(catId)?.words.filter(word => norm(word)[0] === letter.toLowerCase()) ?? [];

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

export const FazanWords = { CATS, norm, lookup, byLetter, nice };
