import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage, type Player } from './kit/browser.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal({ settings: { whist: { turnSec: 600 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/** Bids, plays a card and waits until the trick has a winner. */
async function playHand({ page }: Player): Promise<void> {
  const bid = page.locator('#bidBtns > button:enabled').first();
  await bid.waitFor();
  await noticeChange(page);
  await bid.click();
  // Waits for the finished trick while the card is played, because the trick is visible only for a
  // moment.
  await Promise.all([
    page.locator('#wTrick .marked').waitFor(),
    page.locator('#wHand > .can').first().click(),
  ]);
}

test.each([
  ['on the server', {}],
  ['on the device, on a phone', { demo: true, width: 844, height: 390 }],
])('whist %s: a hand is bid and played, and the score sheet is filled in', async (_, options) => {
  const player = await openPage(`${portal.url}/games/whist/index.html`, options);
  const { page } = player;
  await page.locator('#tables .button').first().click();
  await playHand(player);
  await page.click('#sheetOpen');
  await expect.poll(() => page.locator('#sheetT tbody td:is(.good, .bad)').count()).toBe(4);
  await page.click('#sheetClose');
  await player.close();
});
