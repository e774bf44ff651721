import { scope } from './scope.ts';

const MARKUP: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Text made safe to stand inside markup. */
export const esc = (text: unknown): string =>
  String(text ?? '').replace(/[&<>"']/g, sign => MARKUP[sign]);

/** Whole credits with Romanian grouping: 12345.6 gives "12.346". */
export function fmt(amount: unknown): string {
  const whole = Math.round(Number(amount) || 0);
  return String(whole).replace(/\B(?=(\d{3})+$)/g, '.');
}

/** For a text that is put together, or shown, where the page's translation can't know it. */
export const translated = (text: string): string => scope.VeskI18n?.t(text) ?? text;

/** What somebody without a name is called: a word, so no name that stays as it is. */
export const NAMELESS = 'Jucător';

/** A player's name as part of a text. */
export const called = (name: string): string => (name === NAMELESS ? translated(name) : name);

/** The first letter of a name, as avatars show it. */
export const initial = (name: unknown): string =>
  (Array.from(called(String(name ?? '').trim()))[0] ?? '?').toLocaleUpperCase('ro');

const written = new WeakMap<Element, string>();

/**
 * Writes a text only when it differs from what we last wrote there: the page's own text may have
 * been translated since, and writing it again would flash the Romanian one.
 */
export function setText(element: Element | null | undefined, text: string | number): void {
  if (!element || written.get(element) === String(text)) return;
  written.set(element, String(text));
  element.textContent = String(text);
}
