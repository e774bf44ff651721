import { afterEach, expect, test, vi } from 'vitest';
import { chooseLanguage, storeLanguage } from './languages.ts';

afterEach(() => {
  localStorage.clear();
  vi.unstubAllGlobals();
});

test.each([
  ['the choice wins', 'fr', '{"lang":"hu"}', ['ro-RO'], 'fr'],
  ['the preferences come second', '', '{"lang":"hu"}', ['ro-RO'], 'hu'],
  ['an unknown choice leaves it to the device', 'de', '{"lang":"hu"}', ['fr-CA'], 'fr'],
  ['only the first language of the device counts', null, null, ['de-DE', 'ro-RO'], 'en'],
  ['a device without a language', null, null, [], 'ro'],
  ['broken preferences', null, '{', ['hu-HU'], 'hu'],
])('%s', (_, choice, preferences, languages, expected) => {
  if (choice !== null) localStorage.setItem('veskora_lang', choice);
  if (preferences !== null) localStorage.setItem('veskora_prefs_v1', preferences);
  vi.stubGlobal('navigator', { languages, language: undefined });
  expect(chooseLanguage()).toBe(expected);
});

test('a choice is kept beside the other preferences, and never over a record it cannot read', () => {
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
