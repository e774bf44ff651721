import { afterEach, expect, test, vi } from 'vitest';
import { chooseLanguage, storeLanguage } from './languages.ts';

afterEach(() => {
  localStorage.clear();
  vi.unstubAllGlobals();
});

test.each([
  ["uses the player's choice first", 'fr', '{"lang":"hu"}', ['ro-RO'], 'fr'],
  ['uses the preferences if no choice is stored', '', '{"lang":"hu"}', ['ro-RO'], 'hu'],
  ["uses the device's language if the choice is unknown", 'xx', '{"lang":"hu"}', ['fr-CA'], 'fr'],
  [
    "uses English if the device's first language is not supported",
    null,
    null,
    ['xx-XX', 'ro-RO'],
    'en',
  ],
  ['uses Romanian if the device has no language', null, null, [], 'ro'],
  ["uses the device's language if the preferences are damaged", null, '{', ['hu-HU'], 'hu'],
])('language of the page: %s', (_, choice, preferences, languages, expected) => {
  if (choice !== null) localStorage.setItem('veskora_lang', choice);
  if (preferences !== null) localStorage.setItem('veskora_prefs_v1', preferences);
  vi.stubGlobal('navigator', { languages, language: undefined });
  expect(chooseLanguage()).toBe(expected);
});

test('stores the choice with the other preferences, but does not overwrite an invalid record', () => {
  localStorage.setItem('veskora_prefs_v1', '{"sound":false}');
  storeLanguage('hu');
  expect(JSON.parse(localStorage.getItem('veskora_prefs_v1')!)).toEqual({
    sound: false,
    lang: 'hu',
  });
  localStorage.setItem('veskora_prefs_v1', '[1]');
  storeLanguage('fr');
  expect(localStorage.getItem('veskora_prefs_v1')).toBe('[1]');
  expect(chooseLanguage()).toBe('fr');
});
