import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { COMMON } from './dictionary.ts';
import { capture, compile, type Dictionary, normal } from './lookup.ts';
import { sentences, VALUE } from './testing/sentences.ts';

/** No player reads these in another language. */
const SILENT_FILES = [
  /^server\/(base|door)\/|^server\/(owner|portal|launch|ledger|accounts\/mail)\.ts/, // the owner's
  /^site\/texts\/|push-texts\.ts/, // the translation itself
  /^site\/games\/turneu|screens\/tourney\/|markup\/tournament\.ts/, // tournament lobbies: Romanian
  /notificari\.ts|frame\/first\.ts/, // shown before any dictionary is there
  /party\/(fazan\/|arena-intrebari)|match\/names\.ts/, // Romanian words to play with, and names
];

/** Names and signs that are the same in every language. */
const SAME = [
  'Veskora|Google|Facebook|Apple|Română|English|Français|Magyar|STERGE|Masă · Masa 7|Ferestre',
  'PASS LINE|ODDS|Odds|ODDS PASS|COME|FIELD|ON|OFF|SPIN|SPLIT|DOUBLE|STAND|HIT|BET|SB|BB',
  'Tiers du cylindre|Voisins du zéro|Orphelins|EXTRA|DINER',
  'Unter|Ober|UNTER|OBER|CRAI|AS|VII|VIII|IX|Joker (joker)',
].flatMap(line => line.split('|'));

const own = import.meta.glob<Dictionary>('../**/texts.json', { eager: true, import: 'default' });
const keys = [COMMON, ...Object.values(own)].flatMap(texts => Object.keys(texts));

// Read by it, a known text has no letters left: only ✓ and what its places were filled with.
const lookup = compile(
  Object.fromEntries(
    [...keys, ...SAME].map(key => [key, [`✓ ${key.match(/\{\d+\}/g)?.join(' ') ?? ''}`]]),
  ),
  0,
);
const WORD = /[a-z\u00c0-\u017e]{2}/i;
const FORMATTING = 'b, i, br, strong, em, small';
const ATTRIBUTES = ['aria-label', 'title', 'placeholder', 'alt'];
const PICTURES = /\p{Extended_Pictographic}\ufe0f?/gu;

/** Whether some entry is the same but for what is only known in play. */
function fits(text: string): boolean {
  const parts = normal(text).split(VALUE);
  return parts.length > 1 && keys.some(key => capture(key, parts));
}

/** A part of a sentence, which another line completes, stands in that sentence's entry. */
const isPart = (text: string): boolean => /^[\s,.:(]|^\p{Ll}|\s$/u.test(text);
const around = (text: string): string[] => [VALUE + text, text + VALUE, VALUE + text + VALUE];

function isKnown(text: string): boolean {
  const plain = text.replace(PICTURES, '').trim();
  // Why a match ended is shown as a sentence.
  const forms = [text, plain, `${plain[0]?.toUpperCase()}${plain.slice(1)}.`];
  if (forms.some(form => !WORD.test(lookup.text(form.replaceAll(VALUE, '7'))))) return true;
  return [...forms, ...(isPart(text) ? around(text.trim()) : [])].some(fits);
}

/** What the page's translation would leave of some markup. */
function leftOf(markup: string): string[] {
  const left: string[] = [];
  const walk = (element: Element): void => {
    if (element.matches('[data-noi18n], svg, script, style')) return;
    for (const name of ATTRIBUTES) left.push(...untranslated(element.getAttribute(name) ?? ''));
    if (element.querySelector(FORMATTING)) {
      const inner = element.innerHTML.replaceAll('<!---->', '');
      const whole = lookup.markup(inner.replaceAll(VALUE, '7'));
      if (fits(inner) || (whole && !WORD.test(whole.replace(/<[^>]*>/g, '')))) return;
    }
    for (const node of element.childNodes) {
      if (node instanceof Text && !isKnown(node.data)) left.push(node.data);
      if (node instanceof Element) walk(node);
    }
  };
  const page = document.createElement('div');
  page.innerHTML = markup;
  walk(page);
  return left;
}

function untranslated(text: string): string[] {
  if (/^[\w-]+="/.test(text)) return leftOf(`<p ${text}></p>`);
  if (!/<\w/.test(text)) return isKnown(text) ? [] : [text];
  // What is put in may be a text or a picture.
  const readings = [VALUE, '<svg></svg>'].map(value => leftOf(text.replaceAll(VALUE, value)));
  return readings.find(left => left.length === 0) ?? readings[0];
}

const CODE =
  /^(GET|POST|NF[CD]|Bearer|Digit|Europe|LIGHT|MEDIUM|HEAVY|BAD)\b|ON CONFLICT|^([2-9TJQKA][cdhs]\b ?)+$/;

/** Romanian letters, a capital at the beginning, or a word in capitals; no code, no English fault. */
const isText = (text: string): boolean =>
  /<\w|^[\w-]+="|[ăâîșțĂÂÎȘȚ]|^[^\w□]*([A-Z][a-z]+(\W|$)|[A-Z]{2,}( [A-Z]+)*$)/.test(text) &&
  !CODE.test(text) &&
  !/\b(the|is|no|not|cannot|needs|must|can|still)\b/i.test(text);

test('every sentence that players may read has its translations', () => {
  const missing: Record<string, string[]> = {};
  const files = ['logic', 'site', 'server'].flatMap(room =>
    readdirSync(room, { recursive: true, encoding: 'utf8' }).map(file => `${room}/${file}`),
  );
  for (const file of files) {
    if (!/(?<!\.test|\.d)\.ts$/.test(file) || file.includes('/testing/')) continue;
    if (SILENT_FILES.some(each => each.test(file))) continue;
    const texts = sentences(file, readFileSync(file, 'utf8')).flatMap(text => text.split('\n'));
    const left = texts.filter(isText).flatMap(untranslated).filter(isText);
    if (left.length > 0) missing[file] = [...new Set(left)];
  }
  expect(missing).toEqual({});
});
