import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage } from './kit/browser.ts';
import { seeded } from './kit/chance.ts';
import { newClient } from './kit/client.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal({ rnd: seeded(3) });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

test.each([
  ['navala', true],
  ['avioane', false],
])(
  '%s: pieces can be turned and placed, and shots leave marks on both boards',
  async (game, demo) => {
    const address = `${portal.url}/games/${game}/index.html`;
    const { page, close } = await openPage(address, { demo });
    await page.locator('#tables .tcard button').first().click();
    await expect.poll(() => page.textContent('#fireTxt')).toBe('GATA');
    const piece = page.locator('#gridMe [data-k="0"]');
    const before = await piece.getAttribute('style');
    await piece.click();
    expect(await piece.getAttribute('style')).not.toBe(before);
    // The turned ship may overlap another one, which the game rejects. A random layout is always
    // valid.
    await page.click('#btnRandom');
    await page.click('#btnFire');
    const target = page.locator('#gridOp button:enabled').first();
    await target.click();
    await page.click('#btnFire');
    await expect.poll(() => page.locator('#marksOp > i').count()).toBe(1);
    await expect.poll(() => page.locator('#marksMe > i').count()).toBeGreaterThan(0);
    await close();
  },
);

test.each(['navala', 'avioane'])(
  '%s on a phone: cells are large enough for fingers, and the keyboard can fire',
  async game => {
    const address = `${portal.url}/games/${game}/index.html`;
    const { page, close } = await openPage(address, { demo: true, width: 844, height: 390 });
    await page.locator('#tables .tcard button').first().click();
    await expect.poll(() => page.textContent('#fireTxt')).toBe('GATA');
    await page.click('#btnFire');
    await page.waitForSelector('#gridOp button:enabled');
    const sizes = await page.$$eval('#cellsOp > button', cells =>
      cells.flatMap(cell => [cell.clientWidth, cell.clientHeight]),
    );
    const scale = await page.$eval(
      '#gridOp',
      grid => grid.getBoundingClientRect().width / grid.clientWidth,
    );
    expect(Math.min(...sizes) * scale).toBeGreaterThanOrEqual(31.5);

    await page.keyboard.press('ArrowDown');
    await page.keyboard.press('Enter');
    await expect.poll(() => page.locator('#marksOp > i').count()).toBe(1);
    await close();
  },
);

test('avioane: JOC NOU closes the result and says that the next match begins soon', async () => {
  const { page, close } = await openPage(`${portal.url}/games/avioane/index.html`);
  const opponent = await newClient(portal.url);
  const { socket } = await opponent.connect('avioane', '/avioane');
  await page.click('[data-t="av1"]');
  await socket.emitWithAck('sit', { id: 'av1' });
  await page.waitForSelector('html.in-round', { state: 'attached' });
  await socket.emitWithAck('leave', {});
  const result = page.locator('#result');
  await result.waitFor();
  await noticeChange(page);
  await page.click('#btnNew');
  await page.getByText('Partida următoare începe în câteva secunde.').waitFor();
  expect(await result.isVisible()).toBe(false);
  opponent.close();
  await close();
});
