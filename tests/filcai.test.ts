import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal({ settings: { filcai: { turnSec: 600 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

test.each([
  ['on the server', {}],
  ['on the device, on a phone', { demo: true, width: 844, height: 390 }],
])('Filcăi %s: two teams play a trick, and one of them scores it', async (_, options) => {
  const player = await openPage(`${portal.url}/games/filcai/index.html`, options);
  const { page } = player;
  await page.locator('#tables .button').first().click();
  const held = page.locator('#wHand > button');
  await expect.poll(() => held.count()).toBe(8);
  expect(await page.locator('#plates > .ours').count()).toBe(2);
  // Waits for the finished trick while the card is played, because the trick is visible only for a
  // moment.
  await Promise.all([
    page.locator('#wTrick .marked').waitFor(),
    page.locator('#wHand > .can').first().click(),
  ]);
  await expect.poll(() => held.count()).toBe(7);
  const gathered = page.locator('#wInfo td:nth-child(2)');
  await expect.poll(async () => (await gathered.allTextContents()).sort()).toEqual(['0', '1']);
  await player.close();
});
