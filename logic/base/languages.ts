/**
 * All texts are written in the first language. Dictionaries list the translations into the others
 * in this order.
 */
export const LANGS = [
  { id: 'ro', name: 'Română', flag: 'ro' },
  { id: 'en', name: 'English', flag: 'gb' },
  { id: 'fr', name: 'Français', flag: 'fr' },
  { id: 'hu', name: 'Magyar', flag: 'hu' },
];

export const isLanguage = (id: unknown): id is string => LANGS.some(each => each.id === id);
