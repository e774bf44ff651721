import { capture, compile, type Dictionary, normalMarkup } from '../lookup.ts';
import { VALUE } from './sentences.ts';

const WORD = /[a-z\u00c0-\u017e]{2}/i;
const FORMATTING = 'b, i, br, strong, em, small';
const ATTRIBUTES = ['aria-label', 'title', 'placeholder', 'alt'];
const PICTURES = /\p{Extended_Pictographic}\ufe0f?/gu;

/** Returns the parts of a text or of HTML that remain Romanian after translation. */
export type Reader = (text: string) => string[];

/**
 * Creates a reader that translates like a page with these dictionaries. `same` contains names that
 * are the same in every language.
 */
export function reader(dictionaries: Dictionary[], same: string[]): Reader {
  const keys = dictionaries.flatMap(texts => Object.keys(texts));
  // Translates each known text to "✓" and its placeholders' values, so that no letters remain.
  const lookup = compile(
    Object.fromEntries(
      [...keys, ...same].map(key => [key, [`✓ ${key.match(/\{\d+\}/g)?.join(' ') ?? ''}`]]),
    ),
    0,
  );

  /**
   * Whether a dictionary key matches a text in which `VALUE` stands for the parts known only at
   * runtime.
   */
  function matchesKey(text: string): boolean {
    const parts = normalMarkup(text).split(VALUE);
    return parts.length > 1 && keys.some(key => capture(key, parts));
  }

  /** Whether a text is only part of a sentence. The dictionary contains the whole sentence. */
  const isPart = (text: string): boolean => /^[\s,.:(]|^\p{Ll}|\s$/u.test(text);
  const around = (text: string): string[] => [VALUE + text, text + VALUE, VALUE + text + VALUE];

  function isKnown(text: string): boolean {
    const plain = text.replace(PICTURES, '').trim();
    // The reason why a match ended is shown as a sentence, with a capital letter and a full stop.
    const forms = [text, plain, `${plain[0]?.toUpperCase()}${plain.slice(1)}.`];
    if (forms.some(form => !WORD.test(lookup.text(form.replaceAll(VALUE, '7'))))) return true;
    return [...forms, ...(isPart(text) ? around(text.trim()) : [])].some(matchesKey);
  }

  /** Returns the texts that remain Romanian when a page translates this HTML. */
  function untranslatedIn(markup: string): string[] {
    const left: string[] = [];
    const walk = (element: Element): void => {
      if (element.matches('[data-noi18n], svg, script, style')) return;
      for (const name of ATTRIBUTES) left.push(...untranslated(element.getAttribute(name) ?? ''));
      if (element.querySelector(FORMATTING)) {
        const inner = element.innerHTML.replaceAll('<!---->', '');
        const whole = lookup.markup(inner.replaceAll(VALUE, '7'));
        if (matchesKey(inner) || (whole && !WORD.test(whole.replace(/<[^>]*>/g, '')))) return;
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
    if (/^[\w-]+="/.test(text)) return untranslatedIn(`<p ${text}></p>`);
    if (!/<\w/.test(text)) return isKnown(text) ? [] : [text];
    // `VALUE` may stand for a text or a picture, so both are tried.
    const readings = [VALUE, '<svg></svg>'].map(value =>
      untranslatedIn(text.replaceAll(VALUE, value)),
    );
    return readings.find(left => left.length === 0) ?? readings[0];
  }

  return untranslated;
}
