// Derives the forms in which players may write a word. All are keys: lower-case letters without
// diacritics.

/** Returns the key of a word: its lower-case letters without diacritics, spaces and punctuation. */
export const norm = (text: unknown): string =>
  String(text ?? '')
    .toLowerCase()
    .normalize('NFD')
    .replace(/[^a-z]/g, '');

type Rule = [ending: RegExp, plural: string];

const PLURALS: Rule[] = [
  [/ea$/, 'ele'], // perdea, perdele
  [/a$/, 'e'], // sticlă, sticle
  [/a$/, 'i'], // cană, căni
  [/a([^aeiou]*)a$/, 'e$1e'], // masă, mese
  [/ea([^aeiou]*)a$/, 'e$1e'], // ceapă, cepe
  [/ea([^aeiou]*)a$/, 'e$1i'], // săgeată, săgeți
  [/oa([^aeiou]*)[ae]$/, 'o$1i'], // floare, flori
  [/oaie$/, 'oi'], // oaie, oi
  [/a([^aeiou]+)e$/, 'e$1i'], // șarpe, șerpi
  [/sca$/, 'ste'], // broască, broaște
  [/sca$/, 'sti'], // mască, măști
  [/easca$/, 'esti'], // ceașcă, cești
  [/da$/, 'zi'], // ladă, lăzi
  [/e$/, 'i'], // carte, cărți
  [/ie$/, 'i'], // cheie, chei
  [/u$/, 'i'], // tigru, tigri
  [/([^aeiou])$/, '$1i'], // lup, lupi
  [/ar$/, 'eri'], // nufăr, nuferi
  [/d$/, 'zi'], // brad, brazi
  [/l$/, 'i'], // cal, cai
  [/ea([^aeiou]+)$/, 'e$1i'], // dovleac, dovleci
  [/ia([^aeiou]+)$/, 'ie$1i'], // liliac, lilieci
];
/**
 * Plurals that some categories don't accept. For animals, "lupe" (magnifying glasses) would
 * otherwise count as a plural of "lup" (wolf).
 */
const NEUTER: Rule[] = [
  [/$/, 'uri'], // ceas, ceasuri
  [/u$/, 'uri'], // birou, birouri
  [/([^aeou])$/, '$1e'], // cuțit, cuțite
  [/o([^aeiou]+)$/, 'oa$1e'], // topor, topoare
  [/ea([^aeiou]+)$/, 'e$1e'], // lighean, lighene
  [/ia([^aeiou]+)$/, 'ie$1e'], // cosmetician, cosmeticiene
  [/u$/, 'e'], // filtru, filtre
];

const plurals = (key: string, rules: Rule[]): string[] =>
  rules.filter(([ending]) => ending.test(key)).map(([end, plural]) => key.replace(end, plural));

/** Definite articles that may be added to the first of several words, as in "câinele de prerie". */
const ARTICLES = ['ul', 'l', 'le'];

/**
 * Returns the keys of all accepted forms of a word: singular, plurals (including common mistakes)
 * and the older spelling ("pîine" for "pâine"). In a name of two words, both may be in the plural
 * ("cartofi dulci").
 */
export function formsOf(word: string, plural: 'none' | 'i' | 'i or e'): string[] {
  const [first, ...rest] = word.split(/[ -]/).map(norm);
  const rules = { none: [], i: PLURALS, 'i or e': [...PLURALS, ...NEUTER] }[plural];
  const all = (part: string) => [part, ...plurals(part, rules)];
  const ends = rest.length === 1 ? all(rest[0]) : [rest.join('')];
  const starts = all(first);
  if (rest.length > 0 && plural !== 'none')
    starts.push(...ARTICLES.map(article => first + article));
  const forms = starts.flatMap(start => ends.map(end => start + end));
  return word.includes('â') ? [...forms, ...formsOf(word.replaceAll('â', 'î'), plural)] : forms;
}
