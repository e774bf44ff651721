/*
 * Checks when the site's menu bar is shown, and what becomes of the reply it's built from. The
 * module starts its work while it's being imported, so `openPage` prepares address, page, `VQWeb`
 * and `fetch` first and then imports a fresh copy.
 */
import type { DetachedWindowAPI } from 'happy-dom';
import { afterEach, expect, test, vi } from 'vitest';
import { scope } from '../base/scope.ts';
import type { Routing } from './frame/routing.ts';

/**
 * Has the two things the module looks for: the text "site-header", which marks a valid reply, and
 * a link with `data-doc`, which moves to the page's head.
 */
const MENU =
  '<link data-doc rel="stylesheet" href="/fonts.css"><nav class="site-header">Dremova</nav>';

/** Loads the module on a page with this address and waits until it has finished. */
async function openPage(address: string, reply: string, routing: Partial<Routing> = {}) {
  const { happyDOM } = window as unknown as { happyDOM: DetachedWindowAPI };
  happyDOM.setURL(address);
  happyDOM.settings.handleDisabledFileLoadingAsSuccess = true;
  document.head.innerHTML = '';
  document.body.innerHTML = '<header></header>';
  scope.VQWeb = { inApp: () => false, frame: false, ...routing } as Routing;
  const fetched = vi.fn(async () => new Response(reply));
  vi.stubGlobal('fetch', fetched);
  // Without this, later imports would return the module that is already loaded, and its code
  // wouldn't run again.
  vi.resetModules();
  await import('./site-bar.ts');
  await new Promise(done => setTimeout(done, 20)); // the menu loads asynchronously
  return { bar: document.getElementById('dvoBar'), asked: fetched.mock.calls.length };
}

afterEach(() => {
  vi.unstubAllGlobals();
  scope.VQWeb = undefined;
});

const TOURNAMENT = 'https://dremova.example/games/turneu/index.html';

test("tournament page on the host site's domain: shows the site's menu, isolated from our styles", async () => {
  const { bar } = await openPage(TOURNAMENT, MENU);
  expect(bar).toBe(document.body.firstElementChild);
  expect(bar?.shadowRoot?.textContent).toBe('Dremova');
  expect(document.head.querySelector('link')?.getAttribute('href')).toBe('/fonts.css');
});

// The reply is successful but lacks "site-header", so the space reserved for the bar has to go as
// well.
test('removes the bar if the reply contains no menu', async () => {
  expect((await openPage(TOURNAMENT, '<h1>Eroare</h1>')).bar).toBeNull();
});

test.each<[string, string, Partial<Routing>]>([
  ['on another domain', 'https://www.dremova.example/games/turneu/', {}],
  ['in a frame', TOURNAMENT, { frame: true }],
  ['in an app', TOURNAMENT, { inApp: () => true }],
])('shows no menu %s', async (_, address, routing) => {
  // Also makes sure that no request is sent, not just that no bar remains.
  expect(await openPage(address, MENU, routing)).toEqual({ bar: null, asked: 0 });
});
