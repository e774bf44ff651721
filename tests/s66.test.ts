import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal({ settings: { s66: { turnSec: 600 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

test('66: a selected card is played, and after the trick the hand is full again', async () => {
  const { page, close } = await openPage(`${portal.url}/games/s66/index.html`);
  await page.locator('#tables [data-t]').first().click();
  const open = page.locator('#myHand.turn > .ok');
  await open.first().waitFor();
  const card = open.first();
  const name = await card.getAttribute('aria-label');
  await card.click();
  expect(await page.locator('#myHand > .chosen').getAttribute('aria-label')).toBe(name);
  // Waits for the played card while the button is pressed, because the trick is visible only for a
  // moment.
  await Promise.all([
    page.waitForSelector(`#trick .bottom [aria-label="${name}"]`),
    page.click('#btnPlay'),
  ]);
  await expect.poll(() => page.locator('#tLbl').textContent()).toMatch(/^10/);
  expect(await page.locator('#myHand > button').count()).toBe(6);
  expect(await page.locator(`#myHand > [aria-label="${name}"]`).count()).toBe(0);
  await close();
});
