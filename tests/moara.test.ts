/*
 * Plays the opening of one game of mill between two browser pages that share a portal. Whichever
 * page first offers enabled points is taken as white, and the moves then alternate until white
 * closes a mill. The occupied points are read from the page that didn't make the move, so the
 * checks also show that moves reach the other player.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage, type Player } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal({ settings: { moara: { botWaitSec: 600, turnSec: 600 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const point = ({ page }: Player, number: number) =>
  page.locator('#points > button').nth(number - 1);
const stones = ({ page }: Player) =>
  page.$$eval('#points > button', all =>
    all.flatMap((each, i) => (each.getAttribute('aria-label')!.includes(':') ? i + 1 : [])),
  );

test('mill: two players place stones, close a mill with the keyboard and remove a stone', async () => {
  const address = `${portal.url}/games/moara/index.html`;
  const players = [await openPage(address), await openPage(address, { width: 844, height: 390 })];
  for (const { page } of players) await page.click('[data-t="mo1"]');
  const white = await Promise.race(
    players.map(async player => {
      await player.page.waitForSelector('#points > [aria-disabled="false"]');
      return player;
    }),
  );
  const black = players.find(player => player !== white)!;

  // Even indexes belong to white, so white gets 1 and 2, and black gets 10 and 11. White's next
  // stone on 3 completes the row.
  for (const [i, number] of [1, 10, 2, 11].entries()) {
    await point(i % 2 ? black : white, number).click();
  }
  await point(white, 3).press('Enter');
  // The two enabled points are black's stones on 10 and 11, which white may now remove.
  await expect.poll(() => white.page.locator('#points > [aria-disabled="false"]').count()).toBe(2);
  await expect.poll(() => white.page.locator('#mills > g').count()).toBe(1);
  await point(white, 11).click();
  await expect.poll(() => stones(black)).toEqual([1, 2, 3, 10]);
  // The removal has freed point 11, so black can use it again.
  await point(black, 11).click();
  await expect.poll(() => stones(white)).toEqual([1, 2, 3, 10, 11]);

  await white.page.click('#btnHint');
  await white.page.waitForSelector('#points > .hint');
  await Promise.all(players.map(player => player.close()));
});
