/**
 * All texts are written in the first language. Dictionaries list the translations into the others
 * in this order.
 */
export const LANGS = [
  { id: 'ro', name: 'Română', flag: 'ro' },
  { id: 'en', name: 'English', flag: 'gb' },
  { id: 'fr', name: 'Français', flag: 'fr' },
  { id: 'hu', name: 'Magyar', flag: 'hu' },
] as const;

export type Language = (typeof LANGS)[number]['id'];

export const isLanguage = (id: unknown): id is Language => LANGS.some(each => each.id === id);
