import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  // A long betting time, so that it doesn't end before a slow browser has placed the bets.
  portal = await openPortal({ settings: { baccarat: { betSec: 300 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

test('baccarat: a round is dealt and paid, and a reload keeps the bet', async () => {
  const { page, close } = await openPage(`${portal.url}/games/baccarat/index.html`);
  const number = async (id: string) =>
    Number((await page.locator(id).textContent())?.replaceAll('.', ''));
  await page.click('#tables [data-t="c1"]');
  const credit = await number('#credit');
  await page.click('#rack [data-value="25"]');
  await page.click('.zone.player');
  await expect.poll(() => number('#credit')).toBe(credit - 25);
  await page.reload();
  await expect.poll(() => number('#myTotal')).toBe(25);

  await page.click('#btnSpin');
  const win = await page.locator('#bcRes:not([hidden])').getAttribute('data-win');
  const back = { player: 50, tie: 25, banker: 0 }[win ?? ''] ?? Number.NaN;
  await expect.poll(() => number('#credit')).toBe(credit - 25 + back);
  const totals = [await number('#pTot'), await number('#bTot')];
  expect(win).toBe(['banker', 'tie', 'player'][Math.sign(totals[0] - totals[1]) + 1]);
  await close();
});
