import { capture, compile, type Dictionary, normal } from '../lookup.ts';
import { VALUE } from './sentences.ts';

const WORD = /[a-z\u00c0-\u017e]{2}/i;
const FORMATTING = 'b, i, br, strong, em, small';
const ATTRIBUTES = ['aria-label', 'title', 'placeholder', 'alt'];
const PICTURES = /\p{Extended_Pictographic}\ufe0f?/gu;

/** What of a text or of markup stays Romanian. */
export type Reader = (text: string) => string[];

/** Reads like a page with these dictionaries; `same` are names that no dictionary translates. */
export function reader(dictionaries: Dictionary[], same: string[]): Reader {
  const keys = dictionaries.flatMap(texts => Object.keys(texts));
  // Read by it, a known text has no letters left: only ✓ and what its places were filled with.
  const lookup = compile(
    Object.fromEntries(
      [...keys, ...same].map(key => [key, [`✓ ${key.match(/\{\d+\}/g)?.join(' ') ?? ''}`]]),
    ),
    0,
  );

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

  return untranslated;
}
