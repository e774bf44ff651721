import { beforeEach, expect, test, vi } from 'vitest';
import { scope } from '../../base/scope.ts';
import { publishRouting } from './routing.ts';

const page = (host: string, path = '/index.html') => {
  const happy = (window as unknown as { happyDOM: { setURL(url: string): void } }).happyDOM;
  happy.setURL(`https://${host}${path}`);
  publishRouting();
  return scope.VQWeb!;
};

beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
});

test('game links lead to the host site in a browser tab, and to the portal in an app', () => {
  const web = page('joc.dremova.example');
  expect(web.inApp()).toBe(false);
  expect(web.gameUrl('sah')).toBe('https://dremova.example/?dvo_joc=sah');

  // The host site may also serve the tournament pages under its own domain.
  expect(page('dremova.example').gameUrl('sah')).toBe('https://dremova.example/?dvo_joc=sah');

  const app = page('localhost');
  expect(app.inApp()).toBe(true);
  expect([app.gameUrl('sah'), app.gameUrl('sah', false)]).toEqual([
    '../sah/index.html',
    'games/sah/index.html',
  ]);
});

test('recognises the desktop program after it was opened once with ?pc=1', () => {
  page('joc.dremova.example', '/index.html?pc=1');
  expect(page('joc.dremova.example').inApp()).toBe(true);
});

test('accepts only pages of the host site as the return address', () => {
  const back = (address: string) =>
    page('joc.dremova.example', `/?back=${encodeURIComponent(address)}`).siteBack();
  expect(back('https://evil.test/')).toBe('https://dremova.example/');
  expect(back('https://www.dremova.example/slot')).toBe('https://www.dremova.example/slot');
  expect(back('https://x.dremova.example/')).toBe('https://www.dremova.example/slot');
});

test('lobby: redirects an ordinary browser tab to the host site', () => {
  const replace = vi.spyOn(location, 'replace').mockImplementation(() => {});
  scope.VQ_GUARD_MENU = 1;
  // The portal may run on the host site's own domain.
  for (const host of ['localhost', 'dremova.example', 'www.dremova.example']) page(host);
  expect(replace).not.toHaveBeenCalled();
  page('joc.dremova.example');
  expect(replace).toHaveBeenLastCalledWith('https://dremova.example/');
  // There, links to games lead to the lobby's address, too.
  page('dremova.example', '/?dvo_joc=sah');
  expect(replace).toHaveBeenLastCalledWith('games/sah/index.html');
  replace.mockClear();
  page('dremova.example', '/?dvo_joc=//evil.test/');
  expect(replace).not.toHaveBeenCalled();
  scope.VQ_GUARD_MENU = undefined;
});

test.each([
  ['joc.dremova.example', '/?ref=42', 'https://dremova.example/'],
  ['www.dremova.example', '/?dvo_joc=sah&table=sh2&ref=42', 'games/sah/index.html?table=sh2'],
])('lobby: an invitation link to %s%s keeps the table and the inviter', (host, path, target) => {
  const replace = vi.spyOn(location, 'replace').mockImplementation(() => {});
  scope.VQ_GUARD_MENU = 1;
  page(host, path);
  expect(replace).toHaveBeenLastCalledWith(target);
  expect(localStorage.getItem('vq_ref')).toBe('42');
  scope.VQ_GUARD_MENU = undefined;
});
