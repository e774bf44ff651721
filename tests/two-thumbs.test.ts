import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, newContext, openPage, placeOf } from './kit/browser.ts';
import { fingers } from './kit/fingers.ts';
import { HOST, simulateHostSite } from './kit/host-site.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';
import { LOBBY, visit } from './kit/visit.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const open = (game: string) =>
  visit(`${portal.url}/games/${game}/index.html`, { demo: true, width: 844, height: 390 });

/** Presses two controls with a thumb each. The second thumb is lifted first. */
async function pressBoth(page: Page, first: string, second: string): Promise<void> {
  const { press, lift } = await fingers(page);
  await press(1, first);
  await press(2, second);
  await lift(2);
  await lift(1);
}

test('video poker: a thumb holds or releases a card before the other one presses SCHIMBĂ', async () => {
  const { page, close } = await open('vpoker');
  await page.tap('#btnDeal');
  await page.locator('#btnDeal[data-phase=dealt]:enabled').waitFor();
  await noticeChange(page);
  const card = '[aria-describedby=face1]';
  const before = await page.getAttribute('#face1', 'src');
  // The machine may already hold the card, because it suggests which ones to keep.
  const wasHeld = (await page.getAttribute(card, 'aria-pressed')) === 'true';
  await pressBoth(page, card, '#btnDeal');
  await page.locator('#btnDeal:not([data-phase=dealt]):enabled').waitFor();
  expect((await page.getAttribute('#face1', 'src')) === before).toBe(!wasHeld);
  await close();
});

test.each([
  ['roulette', '[aria-label="Pariu roșu"]', '[aria-label="Pariu negru"]'],
  ['sicbo', '[data-key=small]', '[data-key=big]'],
])('%s: two thumbs place two chips at the same time', async (game, first, second) => {
  const { page, close } = await open(game);
  if (game === 'roulette') {
    await page.tap('#tables [data-t="r1"]');
    // Until the player sits, the board is small.
    await page.locator('#seatCtl:not([hidden])').waitFor();
    await placeOf(page.locator(first));
  }
  // Just after the board has moved, both presses are ignored.
  await expect
    .poll(async () => {
      await pressBoth(page, first, second);
      return page.innerText('#myTotal');
    })
    .not.toBe('0');
  expect(await page.innerText('#myTotal')).toBe('10');
  await close();
});

test.each([
  ['lobby', LOBBY, '#secTitle', '#hub .card >> nth=0', '#track'],
  ['account page', '/cont.html?login=1', 'h2', '#password', '#password:focus'],
  [
    'tournament lobby',
    '/games/turneu/index.html',
    '#tAction h2',
    '[data-tab=clasament]',
    '#clasament',
  ],
])('%s: while one thumb rests, the other one can tap', async (_, path, rest, control, result) => {
  const options = { width: 844, height: 390 };
  const { page, close } = await (path === LOBBY ? visit : openPage)(portal.url + path, options);
  await page.locator(control).scrollIntoViewIfNeeded();
  for (const each of [rest, control]) await placeOf(page.locator(each));
  const { press, lift } = await fingers(page);
  await press(1, rest);
  await press(2, control);
  await lift(2);
  await page.locator(result).waitFor();
  await close();
});

test('host site: while one thumb rests beside the game, each tap in the game counts once', async () => {
  const context = await newContext({ width: 844, height: 390 });
  await simulateHostSite(context, portal.url);
  const { page, close } = await openPage(`${HOST}/?dvo_joc=sicbo`, { context, allow: /WebSocket/ });
  const game = page.frameLocator('#game');
  const bet = game.locator('[data-key=small]');
  const total = async () => Number(await game.locator('#myTotal').innerText());
  // The table accepts no bets until the game has started.
  await expect.poll(async () => bet.tap().then(total)).not.toBe(0);
  const { press, lift } = await fingers(page);
  await press(1, '.site-header');
  for (const next of [(await total()) + 5, (await total()) + 10]) {
    await press(2, bet);
    await lift(2);
    expect(await total()).toBe(next);
  }
  await close();
});
