import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage } from './kit/browser.ts';
import { fingers } from './kit/fingers.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal({ settings: { baccarat: { betSec: 300 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const PLAY = '#tables [data-t="c2"]';

/** Returns the centre of the JOACĂ button. The table's betting fields lie behind the table list. */
const middle = (page: Page): Promise<[x: number, y: number]> =>
  // The list may be drawn again at any time, so the button is found and measured in one step.
  page.evaluate(button => {
    const { left, top, width, height } = document.querySelector(button)!.getBoundingClientRect();
    return [left + width / 2, top + height / 2];
  }, PLAY);

/**
 * Clicks three times on JOACĂ. The browser is told the time of each click, so that the pauses don't
 * depend on the machine's speed. The later clicks hit the open table.
 */
const tripleClick = (pauseMs: number) => async (page: Page) => {
  const [x, y] = await middle(page);
  const device = await page.context().newCDPSession(page);
  const began = Date.now() - 2 * pauseMs;
  for (const clicks of [0, 1, 2]) {
    const timestamp = (began + clicks * pauseMs) / 1000;
    const click = { x, y, button: 'left', clickCount: clicks + 1, timestamp } as const;
    await device.send('Input.dispatchMouseEvent', { type: 'mousePressed', ...click });
    await device.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...click });
    await page.locator('#lobby').waitFor({ state: 'hidden' });
  }
};

async function holdEnter(page: Page, control = PLAY, duration = 1000): Promise<void> {
  await page.focus(control);
  for (let ms = 0; ms < duration; ms += 50) {
    await page.keyboard.down('Enter');
    await page.waitForTimeout(50);
  }
  await page.keyboard.up('Enter');
}

test.each([
  ['a quick triple click', tripleClick(120)],
  ['a slow triple click', tripleClick(300)],
  ['a held Enter key', (page: Page) => holdEnter(page)],
])('%s on JOACĂ opens the table without placing a bet', async (_, press) => {
  const { page, close } = await openPage(`${portal.url}/games/baccarat/index.html`, {
    impatient: true,
  });
  // Waits until the loading curtain no longer covers the button.
  await page.click(PLAY, { trial: true });
  await press(page);
  await page.locator('#lobby').waitFor({ state: 'hidden' });
  expect(await page.innerText('#myTotal')).toBe('0');
  await page.click('.zone.player');
  await expect.poll(() => page.innerText('#myTotal')).not.toBe('0');
  await close();
});

test('a finger that touched the table list places no bet if it is lifted at the open table', async () => {
  const { page, close } = await openPage(`${portal.url}/games/baccarat/index.html`, {
    width: 844,
    height: 390,
  });
  await page.tap(PLAY, { trial: true });
  const { press, lift } = await fingers(page);
  await press(1, '.zone.player');
  await page.dispatchEvent(PLAY, 'click');
  await page.locator('#lobby').waitFor({ state: 'hidden' });
  await lift(1);
  await page.tap('.zone.banker');
  await expect.poll(() => page.innerText('#myTotal')).toBe('500');
  await close();
});

test('a control reacts to a player who keeps pressing without a pause', async () => {
  const { page, close } = await openPage(`${portal.url}/games/baccarat/index.html`, {
    impatient: true,
  });
  await page.locator(PLAY).waitFor();
  const point = await middle(page);
  const press = async () => {
    await page.mouse.click(...point);
    return page.innerText('#myTotal');
  };
  await expect.poll(press, { interval: 150 }).not.toBe('0');
  await close();
});

test('slots: a held Enter key on START buys one spin', async () => {
  const { page, close } = await openPage(`${portal.url}/games/dacii/index.html`);
  let spins = 0;
  page.on('request', request => {
    if (request.url().endsWith('/spin')) spins += 1;
  });
  await page.locator('#btnStart:enabled').waitFor();
  await holdEnter(page, '#btnStart', 3000);
  expect(spins).toBe(1);
  await close();
});

test('sic bo: a held space bar throws the dice and places no chip when it is released', async () => {
  const { page, close } = await openPage(`${portal.url}/games/sicbo/index.html`);
  for (const total of ['5', '10']) {
    await page.click('#board [data-key="small"]');
    await expect.poll(() => page.innerText('#myTotal')).toBe(total);
  }
  await page.keyboard.down(' ');
  await page.locator('#hist p').waitFor();
  await page.locator('#btnSpin:enabled').waitFor();
  await page.keyboard.down(' ');
  await page.keyboard.up(' ');
  expect(await page.innerText('#myTotal')).toBe('10');
  await close();
});
