/** Maps each Romanian text to its English, French and Hungarian translations. */
export type Dictionary = Record<string, readonly string[]>;

export interface Lookup {
  /** Returns the translation of a text, or the text itself if it isn't in the dictionary. */
  text(romanian: string): string;
  /**
   * Translates the whole inner HTML of an element. Returns undefined if it isn't in the dictionary.
   */
  markup(romanian: string): string | undefined;
  /** Whether any dictionary entry contains HTML tags. */
  readonly formatted: boolean;
}

/**
 * A dictionary key with placeholders such as {0}: the texts around the placeholders, and the
 * placeholders' numbers.
 */
interface Pattern {
  literals: string[];
  numbers: string[];
  translation: string;
  weight: number;
}

// This range doesn't include the Romanian letters ș and ț, but no text consists only of them.
const LETTER = /[A-Za-z\u00c0-\u017e]/;
const LETTERS = /[A-Za-z\u00c0-\u017e]/g;
const TAG = /<[a-z]/i;
const PLACEHOLDER = /\{(\d+)\}/;
const PLACEHOLDERS = /\{(\d+)\}/g;

const collapse = (text: string): string => text.replace(/\s+/g, ' ');

/** Keeps French punctuation on the same line as the word beside it, with non-breaking spaces. */
const joinPunctuation = (translation: string): string =>
  translation.replace(/ (?=[!?:;»])/g, '\u00a0').replaceAll('« ', '«\u00a0');

/** Converts HTML to the form used in dictionary keys: single spaces, and <br> without a slash. */
export const normalMarkup = (markup: string): string =>
  collapse(markup)
    .replace(/ ?<br\s*\/?> ?/gi, '<br>')
    .trim();

/**
 * Whether a key has too little text around its placeholders. "{0} de {1}", for example, would match
 * unrelated sentences.
 */
export function tooVague(key: string): boolean {
  const placeholders = key.match(PLACEHOLDERS)?.length ?? 0;
  const words = key.replace(PLACEHOLDERS, '').replace(/<[^>]*>/g, '');
  return placeholders > 1 && (words.match(LETTERS)?.length ?? 0) < 5;
}

function pattern(key: string, translation: string): Pattern {
  const parts = key.split(PLACEHOLDER);
  const literals = parts.filter((_, index) => index % 2 === 0);
  const numbers = parts.filter((_, index) => index % 2 === 1);
  return { literals, numbers, translation, weight: literals.join('').length };
}

/**
 * Returns the values of a pattern's placeholders in a text, or undefined if the text doesn't match.
 * Each value is as short as possible, but never empty.
 */
export function capture(text: string, literals: string[]): string[] | undefined {
  const last = literals.length - 1;
  if (!text.startsWith(literals[0]) || !text.endsWith(literals[last])) return undefined;
  const values: string[] = [];
  let from = literals[0].length;
  for (let i = 1; i <= last; i++) {
    const literal = literals[i];
    const to = i === last ? text.length - literal.length : text.indexOf(literal, from + 1);
    if (to <= from) return undefined;
    values.push(text.slice(from, to));
    from = to + literal.length;
  }
  return values;
}

/**
 * Prepares the dictionary for one language. `column` is the index of its translation in each entry.
 */
export function compile(dictionary: Dictionary, column: number): Lookup {
  const texts = new Map<string, string>();
  const markups = new Map<string, string>();
  const textPatterns: Pattern[] = [];
  const markupPatterns: Pattern[] = [];

  for (const [key, translations] of Object.entries(dictionary)) {
    const translation = joinPunctuation(translations?.[column] ?? '');
    if (!translation) continue;
    const formatted = TAG.test(key);
    if (PLACEHOLDER.test(key)) {
      if (tooVague(key)) continue;
      (formatted ? markupPatterns : textPatterns).push(pattern(key, translation));
    } else if (formatted) markups.set(normalMarkup(key), translation);
    else texts.set(key, translation);
  }
  // Patterns with more literal text are more specific, so they are tried first. Equally long ones
  // keep their order.
  for (const patterns of [textPatterns, markupPatterns])
    patterns.sort((a, b) => b.weight - a.weight);

  /**
   * Translates a placeholder's value if the dictionary contains it, such as the name of a game.
   * Also handles several winners joined by "&", and numbered names of guests and tables.
   */
  const word = (value: string): string =>
    value
      .split(' & ')
      .map(each => texts.get(each.trim()) ?? numbered(each) ?? each)
      .join(' & ');

  const numbered = (value: string): string | undefined =>
    /[^\d.]+\d+$/.test(value) ? match(value, textPatterns) : undefined;

  function match(text: string, patterns: Pattern[]): string | undefined {
    for (const { literals, numbers, translation } of patterns) {
      const values = capture(text, literals);
      if (!values) continue;
      return translation.replace(PLACEHOLDERS, (placeholder, number) => {
        const at = numbers.indexOf(number);
        return at < 0 ? placeholder : word(values[at]);
      });
    }
    return undefined;
  }

  return {
    text(romanian) {
      const core = romanian.trim();
      if (!LETTER.test(core)) return romanian;
      const line = collapse(core);
      const found = texts.get(core) ?? texts.get(line) ?? match(line, textPatterns);
      if (found === undefined) return romanian;
      const start = romanian.indexOf(core);
      return romanian.slice(0, start) + found + romanian.slice(start + core.length);
    },
    markup(romanian) {
      const line = normalMarkup(romanian);
      return markups.get(line) ?? match(line, markupPatterns);
    },
    formatted: markups.size + markupPatterns.length > 0,
  };
}
