import { record } from '../../logic/base/input.ts';
import { isLanguage, LANGS, type Language } from '../../logic/base/languages.ts';
import { device } from '../base/storage.ts';

const CHOICE = 'veskora_lang';
const PREFERENCES = 'veskora_prefs_v1';

/**
 * Returns the language that the player chose, else the device's if it is supported, else English.
 */
export function chooseLanguage(): Language {
  const chosen = device.read(CHOICE) || record(device.readJson(PREFERENCES)).lang;
  if (isLanguage(chosen)) return chosen;
  const preferred = navigator.languages?.[0] || navigator.language || 'ro';
  const id = preferred.slice(0, 2).toLowerCase();
  return isLanguage(id) ? id : 'en';
}

/**
 * Stores the chosen language, also in the player's preferences. Unreadable preferences aren't
 * overwritten.
 */
export function storeLanguage(id: string): void {
  const stored = device.read(PREFERENCES) === null ? {} : device.readJson(PREFERENCES);
  if (typeof stored === 'object' && stored !== null && !Array.isArray(stored))
    device.writeJson(PREFERENCES, { ...stored, lang: id });
  device.write(CHOICE, id);
}

const stripes = (size: string, ...bands: [color: string, path: string][]): string =>
  `<svg viewBox="0 0 ${size}" aria-hidden="true">${bands
    .map(([color, path]) => `<path fill="${color}" d="${path}"/>`)
    .join('')}</svg>`;

const FLAGS: Record<(typeof LANGS)[number]['flag'], string> = {
  ro: stripes(
    '3 2',
    ['#002b7f', 'M0 0h1v2H0z'],
    ['#fcd116', 'M1 0h1v2H1z'],
    ['#ce1126', 'M2 0h1v2H2z'],
  ),
  fr: stripes(
    '3 2',
    ['#0055a4', 'M0 0h1v2H0z'],
    ['#fff', 'M1 0h1v2H1z'],
    ['#ef4135', 'M2 0h1v2H2z'],
  ),
  hu: stripes(
    '6 4',
    ['#ce2939', 'M0 0h6v1.34H0z'],
    ['#fff', 'M0 1.33h6v1.34H0z'],
    ['#477050', 'M0 2.66h6V4H0z'],
  ),
  // On the British flag, the red diagonals aren't centred on the white ones.
  gb: `<svg viewBox="0 0 60 30" aria-hidden="true"><path fill="#012169" d="M0 0h60v30H0z"/><path stroke="#fff" stroke-width="6" d="m0 0 60 30m0-30L0 30"/><path fill="#C8102E" d="m0 0 30 15v2.2L0 2.2zm60 30L30 15v-2.2l30 15zM0 30l30-15v2.2L0 32.2zM60 0 30 15v-2.2l30-15z"/><path stroke="#fff" stroke-width="10" d="M30 0v30M0 15h60"/><path stroke="#C8102E" stroke-width="6" d="M30 0v30M0 15h60"/></svg>`,
};

/** Returns the language's flag as SVG, or the Romanian flag if the language is unknown. */
export const flag = (id: string): string =>
  FLAGS[LANGS.find(language => language.id === id)?.flag ?? 'ro'];
