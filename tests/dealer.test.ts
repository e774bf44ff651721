import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage, placeOf } from './kit/browser.ts';
import { seeded } from './kit/chance.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal({ rnd: seeded(5) });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const number = async (page: Page, id: string) =>
  Number((await page.locator(id).textContent())?.replaceAll('.', ''));
const hand = (page: Page) =>
  page
    .locator('#player .card')
    .evaluateAll(cards => cards.map(card => card.getAttribute('data-c')));

/**
 * Deals a hand, reloads the page, plays the hand and compares the shown credit with the account.
 */
async function playAcrossReload(page: Page, stakes: [dealt: number, played: number], play: string) {
  const deal = page.locator('#btnDeal:enabled');
  await deal.waitFor();
  const credit = await number(page, '#credit');
  await deal.click();
  await page.locator(`${play}:enabled`).waitFor();
  await expect.poll(() => number(page, '#credit')).toBe(credit - stakes[0]);
  const dealt = await hand(page);
  expect(dealt).not.toContain(null);

  await page.reload();
  await page.locator(`${play}:enabled`).click();
  await page.locator('#res').waitFor();
  expect(await hand(page)).toEqual(dealt);
  expect(await page.locator('#dealer .back').count()).toBe(0);
  const after = credit - stakes[0] - stakes[1] + (await number(page, '#win'));
  await expect.poll(() => number(page, '#credit')).toBe(after);
  await page.reload();
  await deal.waitFor();
  expect(await number(page, '#credit')).toBe(after);
}

test('Caribbean Stud: a reload keeps the hand, and it is paid once', async () => {
  const { page, close } = await openPage(`${portal.url}/games/caribbean/index.html`);
  await playAcrossReload(page, [1, 2], '#btnRaise');
  await close();
});

test('Raraz Ivid: a reload keeps the hand, and it is paid once', async () => {
  const { page, close } = await openPage(`${portal.url}/games/trio/index.html`);
  await playAcrossReload(page, [1, 1], '#btnPlay');
  await close();
});

test('Raraz Ivid: a second press after betting does not give up the hand', async () => {
  const { page, close } = await openPage(`${portal.url}/games/trio/index.html`);
  const bet = page.locator('#btnDeal:enabled');
  const { x, y, width, height } = await placeOf(bet);
  await bet.press('Enter');
  await page.locator('#btnPlay:enabled').waitFor();
  await page.keyboard.press('Enter');
  await page.mouse.click(x + width / 2, y + height / 2);
  expect(await page.isEnabled('#btnPlay')).toBe(true);
  await close();
});

test.each([
  ['caribbean', '#btnRaise', 2],
  ['oasis', '#btnRaise', 3],
  ['trio', '#btnPlay', 1],
])(
  '%s by keyboard: %s is reached with %i presses of Tab, and DEAL gets the focus back',
  async (game, play, tabs) => {
    const { page, close } = await openPage(`${portal.url}/games/${game}/index.html`);
    await page.focus('#btnDeal:enabled');
    // The second press must not play the hand.
    for (let presses = 0; presses < 2; presses++) await page.keyboard.press('Enter');
    await page.locator(`${play}:enabled`).waitFor();
    for (let presses = 0; presses < tabs; presses++) await page.keyboard.press('Tab');
    await page.locator(`${play}:focus`).press('Enter');
    await page.locator('#btnDeal:enabled:focus').waitFor();
    expect(await page.locator('#res').isVisible()).toBe(true);
    await close();
  },
);

test('Oasis Poker: exchanges the selected cards once, and places payouts only beside winning bets', async () => {
  const { page, close } = await openPage(`${portal.url}/games/oasis/index.html`);
  await page.locator('#btnDeal:enabled').click();
  await page.locator('#btnFold:enabled').waitFor();
  const credit = await number(page, '#credit');
  const dealt = await hand(page);
  // Selects only the first card, whatever cards the game suggests.
  for (const index of [0, 1, 2, 3, 4]) {
    const card = page.locator('#player button').nth(index);
    if (((await card.getAttribute('aria-pressed')) === 'true') !== (index === 0))
      await card.click();
  }
  await page.click('#btnSwap');
  await page.locator('#btnFold:enabled').waitFor();
  const kept = await hand(page);
  expect(kept[0]).not.toBe(dealt[0]);
  expect(kept.slice(1)).toEqual(dealt.slice(1));
  await expect.poll(() => number(page, '#credit')).toBe(credit - 1);
  expect(await page.locator('#btnSwap').isHidden()).toBe(true);

  await page.click('#btnRaise');
  await page.locator('#res').waitFor();
  const [title] = (await page.locator('#resTitle').textContent())!.split(/ (?=\d)/);
  const piles = { ante: 0, raise: 0 };
  if (title === 'AI CÂȘTIGAT') Object.assign(piles, { ante: 2, raise: 2 });
  if (title === 'EGALITATE') Object.assign(piles, { ante: 1, raise: 1 });
  if (title === 'DEALERUL NU SE CALIFICĂ') Object.assign(piles, { ante: 2, raise: 1 });
  const lying = (spot: string) => page.locator(`${spot} .chip-pile`).count();
  await expect.poll(() => lying('#spAnte')).toBe(piles.ante);
  await expect.poll(() => lying('#spRaise')).toBe(piles.raise);
  expect(await lying('#spSwap')).toBe(0);
  await close();
});

test.each([
  ['caribbean', '#btnRaise', 'raise'],
  ['trio', '#btnPlay', 'play'],
])('%s: shows the result of a hand even if the last reply was lost', async (game, play, call) => {
  const { page, context, close } = await openPage(`${portal.url}/games/${game}/index.html`, {
    allow: /ERR_FAILED/,
  });
  await page.locator('#btnDeal:enabled').click();
  const reply = new Promise<{ win: number; credit: number }>(known =>
    context.route(`**/api/${game}/${call}`, async route => {
      known(await (await route.fetch()).json());
      await route.abort();
    }),
  );
  await page.locator(`${play}:enabled`).click();
  const { win, credit } = await reply;
  await page.locator('#res').waitFor();
  expect(await number(page, '#win')).toBe(win);
  await expect.poll(() => number(page, '#credit')).toBe(credit);
  await close();
});

test('Caribbean Stud in two tabs: a raise in the outdated tab only shows the current hand', async () => {
  const address = `${portal.url}/games/caribbean/index.html`;
  const { page: older, context, close } = await openPage(address, { allow: /400/ });
  await older.locator('#btnDeal:enabled').click();
  const { page: newer } = await openPage(address, { context, allow: /400/ });
  await newer.locator('#btnFold:enabled').click();
  await newer.locator('#btnDeal:enabled').waitFor();
  await noticeChange(newer);
  await newer.click('#btnDeal');
  await newer.locator('#btnRaise:enabled').waitFor();
  const dealt = await hand(newer);
  const credit = await number(newer, '#credit');

  await older.locator('#btnRaise:enabled').click();
  await expect.poll(() => hand(older)).toEqual(dealt);
  await expect.poll(() => number(older, '#credit')).toBe(credit);
  await older.locator('#btnRaise:enabled').click();
  await older.locator('#res').waitFor();
  expect(await hand(older)).toEqual(dealt);
  await close();
});
