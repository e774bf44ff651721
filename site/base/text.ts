import { scope } from './scope.ts';

const MARKUP: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Escapes a text for use in markup. */
export const esc = (text: unknown): string =>
  String(text ?? '').replace(/[&<>"']/g, sign => MARKUP[sign]);

/** Formats an amount as whole credits with Romanian grouping: 12345.6 becomes "12.346". */
export function fmt(amount: unknown): string {
  const whole = Math.round(Number(amount) || 0);
  return String(whole).replace(/\B(?=(\d{3})+$)/g, '.');
}

/**
 * Translates a text that the page's automatic translation can't recognise, such as a composed one.
 */
export const translated = (text: string): string => scope.VeskI18n?.t(text) ?? text;

/**
 * Translates a text that ends with a name and "…". Leaves out the full stop of a shortened name
 * such as "Silviu F.", because it would look like a fourth dot.
 */
export const threeDots = (text: string): string => translated(text).replace('.…', '…');

/** Shown instead of a missing name. It is a word, so unlike real names it is translated. */
export const MISSING_NAME = 'Jucător';

/** Returns a player's name for use in a text; translates the word for a missing name. */
export const displayName = (name: string): string =>
  name === MISSING_NAME ? translated(name) : name;

/** Returns the first letter of a name, for the avatar. */
export const initial = (name: unknown): string =>
  (Array.from(displayName(String(name ?? '').trim()))[0] ?? '?').toLocaleUpperCase('ro');

const lastTexts = new WeakMap<Element, string>();

/**
 * Sets an element's text, unless this function set the same text last time. The page may have
 * translated it since, and setting it again would briefly show the Romanian text.
 */
export function setText(element: Element | null | undefined, text: string | number): void {
  if (!element || lastTexts.get(element) === String(text)) return;
  lastTexts.set(element, String(text));
  element.textContent = String(text);
}
