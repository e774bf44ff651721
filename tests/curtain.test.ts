import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PageScope } from '../site/base/scope.ts';
import { closeBrowser, newContext } from './kit/browser.ts';
import { failNext } from './kit/failures.ts';
import { openPortal } from './kit/portal.ts';
import { LOBBY, waitForTopBar } from './kit/visit.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/**
 * Opens a page whose clock stands still until `pass` moves it. With `hanging` the server never
 * replies.
 */
async function open({ hanging = false, address = 'games/pinball/index.html' } = {}) {
  const context = await newContext();
  if (hanging) await context.route('**/api/**', () => {});
  const page = await context.newPage();
  await page.clock.install({ time: 0 });
  await page.clock.pauseAt(1000);
  await page.goto(`${portal.url}/${address}`);
  return {
    page,
    covered: () => page.evaluate(() => document.querySelector('#vqFx')?.classList.contains('on')),
    /** Moves the clock in small steps, so that promises are processed in between. */
    async pass(ms: number) {
      for (let left = ms; left > 0; left -= 50) await page.clock.runFor(Math.min(50, left));
    },
    close: () => context.close(),
  };
}

test('loading curtain: stays for 380 ms, then opens as soon as the account is loaded', async () => {
  const { page, covered, pass, close } = await open({ address: 'games/vpoker/index.html' });
  await page.evaluate(() =>
    (globalThis as unknown as PageScope).VeskProfile?.ready().then(() => true),
  );
  await pass(300);
  expect(await covered()).toBe(true);
  await pass(200);
  expect(await covered()).toBe(false);
  await close();
});

test('loading curtain: opens after 2.5 s if the game server never replies', async () => {
  const { covered, pass, close } = await open({
    address: 'games/vpoker/index.html',
    hanging: true,
  });
  await pass(2400);
  expect(await covered()).toBe(true);
  await pass(200);
  expect(await covered()).toBe(false);
  await close();
});

test('page change: two taps load the new page once, and the curtain opens again if that fails', async () => {
  const { page, covered, pass, close } = await open();
  await pass(2600);
  let asked = 0;
  await page.route('**/elsewhere.html', route => {
    asked += 1;
    return route.abort('aborted');
  });
  const tap = () =>
    page.evaluate(() => (globalThis as unknown as PageScope).VeskFx?.go('../../elsewhere.html'));
  await tap();
  await tap();
  expect(await covered()).toBe(true);
  expect(asked).toBe(0);
  await pass(400);
  await expect.poll(() => asked).toBe(1);
  await pass(3600);
  expect(await covered()).toBe(false);
  await tap();
  await pass(400);
  await expect.poll(() => asked).toBe(2);
  await close();
});

test('a script or picture that failed to load is requested again', async () => {
  const context = await newContext();
  await context.addInitScript(() => sessionStorage.setItem('vq_loaded', '1'));
  const page = await context.newPage();
  const failed: string[] = [];
  for (const file of ['**/code/*.js', '**/assets/cat/poker.webp*'])
    await failNext(
      page,
      file,
      route => {
        failed.push(file);
        return route.abort('connectionreset');
      },
      1,
    );
  await page.goto(`${portal.url}${LOBBY}`);
  await waitForTopBar(page);
  await expect.poll(() => failed.length).toBe(2);
  await page.waitForFunction(
    () => document.querySelector<HTMLImageElement>('img[src*="cat/poker.webp"]')?.naturalWidth,
  );
  await context.close();
});
