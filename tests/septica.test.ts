import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

test('American septica: a matching card goes to the pile; without one, the player draws', async () => {
  const { page, close } = await openPage(`${portal.url}/games/septica/index.html`, { demo: true });
  await page.locator('#tables [data-t]').first().click();
  await page.waitForSelector('#sHand.turn');
  const hand = page.locator('#sHand > button');
  expect(await hand.count()).toBe(5);
  const fits = page.locator('#sHand > .ok').first();
  if (await fits.count()) {
    const name = await fits.getAttribute('aria-label');
    await fits.click();
    if (name!.startsWith('7')) await page.click('#spSuits > :last-child');
    await page.waitForSelector(`#sPile .card[aria-label="${name}"]`);
    expect(await hand.count()).toBe(4);
  } else {
    await page.click('#sDeck');
    await expect.poll(() => hand.count()).toBe(6);
  }
  await close();
});

test('septica for four on a phone: after a trick every player draws up to four cards', async () => {
  const address = `${portal.url}/games/septicaro/index.html`;
  const { page, close } = await openPage(address, { demo: true, width: 844, height: 390 });
  await page.locator('#tables [data-t]').nth(1).click();
  await page.waitForSelector('#sHand.turn > .ok');
  await page.locator('#sHand > .ok').first().click();
  await page.locator('#rTable .card').nth(3).waitFor();
  // The player who leads the trick may be asked whether to go on.
  const stop = page.locator('#btnStop:not([hidden])');
  const drawn = () => page.locator('#sHand > button').count();
  await expect
    .poll(async () => ((await stop.count()) ? stop.click().then(() => 0) : drawn()))
    .toBe(4);
  expect(await page.locator('#rScore .ours > span').textContent()).toBe('ECHIPA TA');
  await close();
});
