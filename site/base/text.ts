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

/** The first letter of a name, as avatars show it. */
export const initial = (name: unknown): string =>
  (Array.from(String(name ?? '').trim())[0] ?? '?').toLocaleUpperCase('ro');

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
