/*
 * Plays the poker games through their pages, with one portal started for the whole run and a page
 * opened by each test. Nearly everything goes through the deal button: its `data-phase` tells
 * whether the next press deals, draws or collects, and a test reads the numbers and cards on the
 * page once that button is enabled again. `playToWin` brings a game to an uncollected win, from
 * which the tests collect, gamble or reload.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { REACTION_MS } from '../site/base/noticed.ts';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, openPage, placeOf } from './kit/browser.ts';
import { seeded } from './kit/chance.ts';
import { loseReply } from './kit/failures.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;
let address: string;
beforeAll(async () => {
  // The tests share this one seeded generator, so adding or reordering tests can change the hands
  // that later ones get.
  portal = await openPortal({ rnd: seeded(11) });
  address = `${portal.url}/games/vpoker/index.html`;
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/**
 * The locator matches only an enabled button, so reading the attribute also waits until the game
 * accepts the next press.
 */
const phase = (page: Page) =>
  page.locator('#btnDeal[data-phase]:enabled').getAttribute('data-phase');
/**
 * Removes the dots between thousands, so "1.250" gives 1250. It reads once, so a number that is
 * still counting up has to be polled.
 */
const number = async (page: Page, id: string) =>
  Number((await page.locator(id).textContent())?.replaceAll('.', ''));
/**
 * `evaluateAll` doesn't wait for cards to appear, so call `phase` or `press` first. The picture
 * addresses in their order identify the hand.
 */
const hand = (page: Page) =>
  page.locator('#hand .face').evaluateAll(faces => faces.map(face => face.getAttribute('src')));

/** Clicks the deal button and returns the game's phase once it is ready again. */
async function press(page: Page): Promise<string | null> {
  await noticeChange(page);
  await page.click('#btnDeal');
  return phase(page);
}

/** Plays hands and holds the suggested cards until a hand wins. */
async function playToWin(page: Page): Promise<void> {
  // Each round is two presses, one to deal and one to draw. It must start without an uncollected
  // win, because the first press would then collect it and return 'idle' instead of 'dealt'. The
  // win is left uncollected for the caller.
  for (let hands = 0; hands < 60; hands++) {
    expect(await press(page)).toBe('dealt');
    if ((await press(page)) === 'win') return;
  }
  throw new Error('Sixty hands without a win');
}

// The first game has the shared rules button in its top bar, the second one a button of its own.
test.each(['vpoker', 'vpdeluxe'])('%s: the rules can be opened and closed', async game => {
  const { page, close } = await openPage(`${portal.url}/games/${game}/index.html`);
  await page.getByRole('button', { name: 'Reguli și plăți' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'ÎNAPOI LA JOC' }).click();
  await page.locator('#info').waitFor({ state: 'hidden' });
  await close();
});

test('video poker: a reload keeps the hand, and the shown credit is that of the account', async () => {
  const { page, close } = await openPage(address);
  expect(await phase(page)).toBe('idle');
  const credit = await number(page, '#credit');
  await press(page);
  expect(await number(page, '#credit')).toBe(credit - 1);
  const dealt = await hand(page);

  await page.reload();
  expect(await phase(page)).toBe('dealt');
  expect(await hand(page)).toEqual(dealt);

  // The hand kept over the reload may itself win, and then its win is used as it is.
  if ((await press(page)) !== 'win') await playToWin(page);
  const before = await number(page, '#credit');
  const win = await number(page, '#win');
  expect(await press(page)).toBe('idle');
  // The credit may still be counting up when the button is ready. With a credit of 99 and a win of
  // 2, it has to reach 101.
  await expect.poll(() => number(page, '#credit')).toBe(before + win);
  await page.reload();
  // Waits until the reloaded game is ready, because the credit is read only once below.
  await phase(page);
  expect(await number(page, '#credit')).toBe(before + win);
  await close();
});

test('video poker: the hand continues correctly after a lost reply', async () => {
  // The pattern covers the browser's messages about failed requests, which this test causes on
  // purpose.
  const { page, close } = await openPage(address, { allow: /Failed to load|ERR_/ });
  await phase(page);
  await loseReply(page, '**/api/vpoker/deal');
  expect(await press(page)).toBe('dealt');
  if ((await press(page)) !== 'win') await playToWin(page);

  // Adds up both numbers before collecting, because the win shows 0 afterwards. A win that was
  // collected twice or lost would change the sum.
  const credit = (await number(page, '#credit')) + (await number(page, '#win'));
  await loseReply(page, '**/api/vpoker/collect');
  expect(await press(page)).toBe('idle');
  expect(await number(page, '#credit')).toBe(credit);
  expect(await number(page, '#win')).toBe(0);
  await close();
});

test('video poker: the gamble closes if another page has already collected the win', async () => {
  const { page, close } = await openPage(address, { allow: /Failed to load|ERR_/ });
  await phase(page);
  await playToWin(page);
  await page.click('#btnGamble');
  // Collects the win as another page of the same player would, while this page still offers to
  // gamble it.
  await page.evaluate(async () => {
    const { base, token } = VeskProfile.connection();
    const headers = { authorization: `Bearer ${token}` };
    await fetch(`${base}/api/vpoker/collect`, { method: 'POST', headers });
  });
  await page.click('#gRed:enabled');
  await page.locator('#gamble').waitFor({ state: 'hidden' });
  // A press that deals proves that the game has left the win behind and isn't stuck in the gamble.
  expect(await press(page)).toBe('dealt');
  await close();
});

test('video poker: a deal during the counting animation shows the right credit', async () => {
  const { page, close } = await openPage(address, { animated: true });
  await phase(page);
  await playToWin(page);
  await noticeChange(page);
  // Both clicks happen inside the page, so the second one follows as soon as the reaction time
  // allows, while the credit is still counting. The first collects the win and the second deals.
  await page.evaluate(async reactionMs => {
    const button = document.querySelector<HTMLButtonElement>('#btnDeal')!;
    button.click();
    while (button.disabled) await new Promise(requestAnimationFrame);
    await new Promise(done => setTimeout(done, reactionMs));
    button.click();
  }, REACTION_MS);
  expect(await phase(page)).toBe('dealt');
  // The counting animation of the credit takes 500 ms and ends with the next frame.
  await page.evaluate(async () => {
    await new Promise(done => setTimeout(done, 500));
    for (const _ of [1, 2]) await new Promise(requestAnimationFrame);
  });
  const credit = await page.evaluate(() => VeskProfile.get().credit);
  expect(await number(page, '#credit')).toBe(credit);
  await close();
});

test('video poker in demo mode: a win can be doubled up to the last step', async () => {
  const { page, close } = await openPage(address, { demo: true });
  await phase(page);
  await playToWin(page);
  const win = await number(page, '#win');
  await page.click('#btnGamble');
  // In demo mode a corner of the page shows the colour of the next card.
  for (let step = 1; step <= 5; step++) {
    const red = await page.evaluate(() => {
      const dots = [...document.querySelectorAll<HTMLElement>('#stage > *')];
      // Computed styles give colours in this `rgb()` form, whatever the style sheet uses. Without
      // a red dot the next card is taken to be black.
      return dots.some(dot => getComputedStyle(dot).backgroundColor === 'rgb(255, 26, 42)');
    });
    await page.click(red ? '#gRed:enabled' : '#gBlack:enabled');
    // A win of 3 gives stakes of 6, 12, 24 and 48. The fifth right guess pays 96, which is 32
    // times the win, and ends the gamble without a press to collect, so the message is checked
    // instead.
    if (step < 5) await expect.poll(() => number(page, '#gStake')).toBe(win * 2 ** step);
  }
  await expect.poll(() => page.locator('#msg').textContent()).toContain(`Ai încasat ${win * 32}`);
  expect(await phase(page)).toBe('idle');
  await close();
});

test.each([
  ['starpoker', '#btnRed'],
  ['doiari', '#btnRed'],
  ['vpdeluxe', '#btnBlack'],
])('%s: a reload keeps the hand, and a win can be gambled', async (game, guess) => {
  const { page, close } = await openPage(`${portal.url}/games/${game}/index.html`);
  expect(await phase(page)).toBe('idle');
  await press(page);
  const dealt = await hand(page);
  await page.reload();
  expect(await phase(page)).toBe('dealt');
  expect(await hand(page)).toEqual(dealt);

  if ((await press(page)) !== 'win') await playToWin(page);
  const credit = await number(page, '#credit');
  const win = await number(page, '#win');
  // Another press at the same place must not stake the win on a colour.
  const { x, y, width, height } = await placeOf(page.locator('#btnGamble'));
  for (let presses = 0; presses < 2; presses++) {
    await page.mouse.click(x + width / 2, y + height / 2);
    await page.waitForTimeout(500);
  }
  expect(await number(page, '#win')).toBe(win);
  await page.click(`${guess}:enabled`);
  // A right guess leaves the doubled win uncollected, so the phase stays 'win'. A wrong one leaves
  // nothing to collect.
  const right = (await phase(page)) === 'win';
  expect(await number(page, '#win')).toBe(right ? 2 * win : 0);
  if (right) await press(page);
  // With a credit of 50 and a win of 4, a right guess ends at 58 and a wrong one at 50, as the
  // credit was read before the win was added.
  await expect.poll(() => number(page, '#credit')).toBe(credit + (right ? 2 * win : 0));
  await close();
});
