import { beforeEach, expect, test, vi } from 'vitest';
import { scope } from '../../base/scope.ts';

const TOKEN = 'abcDEF123_.-abcDEF123';

async function open(address: string): Promise<void> {
  vi.resetModules();
  history.replaceState(null, '', address);
  await import('./config.ts');
  await import('./embedded.ts');
}

const setReferrer = (value: string) =>
  Object.defineProperty(document, 'referrer', { value, configurable: true });

beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  setReferrer('https://dremova.example/');
});

test.each([
  ['stores the token and the language', `#t=${TOKEN}&lang=en`, TOKEN, 'en', ''],
  ['accepts the language before the token', `#lang=hu&t=${TOKEN}`, TOKEN, 'hu', ''],
  ['rejects a token that is too short', '#t=abc&lang=en', null, 'en', ''],
  ['rejects a token with a space', `#t=${TOKEN}%20x`, null, null, ''],
  ['ignores an unknown language', `#t=${TOKEN}&lang=de`, TOKEN, null, ''],
  ['ignores a language without a token', '#lang=hu', null, null, '#lang=hu'],
  ['ignores another parameter that ends in t', '#at=12', null, null, '#at=12'],
])('sign-in in the URL fragment: %s', async (_, hash, token, lang, left) => {
  await open(`/games/sah/index.html?a=1${hash}`);
  expect(sessionStorage.getItem('vq_handed')).toBe(token);
  expect(localStorage.getItem('veskora_token')).toBeNull();
  expect(localStorage.getItem('veskora_lang')).toBe(lang);
  expect(location.search + location.hash).toBe(`?a=1${left}`);
});

test('sign-in in the URL fragment: keeps the language of somebody who already plays here', async () => {
  localStorage.setItem('veskora_token', 'mine');
  await open(`/games/sah/index.html#t=${TOKEN}&lang=hu`);
  expect(sessionStorage.getItem('vq_handed')).toBe(TOKEN);
  expect(localStorage.getItem('veskora_lang')).toBeNull();
});

test('sign-in in the URL fragment: only works after a link of the host site, whose window still asks', async () => {
  await open(`/games/sah/index.html#t=${TOKEN}`);
  expect(sessionStorage.getItem('vq_handed_framed')).toBe('');
  sessionStorage.clear();
  setReferrer('https://evil.test/');
  await open(`/games/sah/index.html#t=${TOKEN}`);
  expect(sessionStorage.getItem('vq_handed')).toBeNull();
});

test.each([
  ['1', false],
  ['0', true],
  ['true', true],
])('embedded=%s: demo mode replaces an unreachable server: %s', async (value, fallback) => {
  await open(`/games/sah/index.html?embedded=${value}`);
  expect(scope.VESK_CONFIG?.localFallback).toBe(fallback);
});
