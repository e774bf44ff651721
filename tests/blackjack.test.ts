import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage, placeOf } from './kit/browser.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';
import { visit } from './kit/visit.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  // Long time limits, so that a slow browser keeps up.
  portal = await openPortal({ settings: { blackjack: { betSec: 300, turnSec: 300 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const number = async (page: Page, id: string) =>
  Number((await page.locator(id).textContent())?.replace(/\D/g, ''));
const cards = (page: Page) =>
  page.locator('.seat.mine .card').evaluateAll(all => all.map(card => card.dataset.c));

test('blackjack: a hand is dealt, played and paid, and a reload keeps the bet and the cards', async () => {
  // A reload may interrupt a connection that is being opened, which the browser logs as an error.
  const address = `${portal.url}/games/blackjack/index.html`;
  const { page, close } = await openPage(address, { allow: /socket\.io/ });
  await page.click('#tables [data-t="b1"]');
  let credit = 0;
  // A blackjack ends the hand at once. Deals again until the player can act.
  do {
    await page.waitForSelector('#betBar:not([hidden])');
    credit = await number(page, '#credit');
    await page.click('#rack [aria-label="Pune 50"]');
    await expect.poll(() => number(page, '#credit')).toBe(credit - 50);
    await page.reload();
    await expect.poll(() => number(page, '#myBet')).toBe(50);
    await page.click('#bDeal');
    await page.waitForSelector('#actions:not([hidden]), .verdict:not([hidden])');
  } while (await page.isHidden('#actions'));

  const dealt = await cards(page);
  expect(dealt).toHaveLength(2);
  await page.reload();
  await page.waitForSelector('#actions:not([hidden])');
  expect(await cards(page)).toEqual(dealt);

  await noticeChange(page);
  await page.keyboard.press('s');
  const verdict = (await page.locator('.verdict:not([hidden])').textContent()) ?? '';
  const back = { CÂȘTIG: 100, EGAL: 50, PIERDUT: 0 }[verdict.split(' ')[0]] ?? Number.NaN;
  await expect.poll(() => number(page, '#credit')).toBe(credit - 50 + back);
  await close();
});

test('blackjack: buttons keep their places when others appear or disappear', async () => {
  const { page, close } = await visit(`${portal.url}/games/blackjack/index.html?table=b3`);
  const leftOf = async (id: string) => (await placeOf(page.locator(id))).x;
  await page.click('[aria-label="Stai pe locul 1"]');
  const rack = await leftOf('#rack');
  expect(await page.isVisible('#bDouble')).toBe(false);
  await page.click('#rack [aria-label="Pune 500"]');
  await page.waitForSelector('#bDouble');
  expect(await leftOf('#rack')).toBe(rack);

  // Which actions are possible depends on the dealt cards, so the test shows and hides the button
  // itself.
  const positions = await page.evaluate(() => {
    const [bar, hit, double] = ['actions', 'aHit', 'aDouble'].map(
      id => document.getElementById(id)!,
    );
    bar.hidden = false;
    return [false, true].map(hidden => {
      double.hidden = hidden;
      return hit.getBoundingClientRect().x;
    });
  });
  expect(positions[1]).toBe(positions[0]);
  await close();
});

test.each(['bj21', 'bjlive'])('%s: a player can sit down at a table, bet and leave', async game => {
  const { page, close } = await visit(`${portal.url}/games/${game}/index.html?table=b2`);
  await page.click('[aria-label="Stai pe locul 4"]');
  await page.click('#rack [aria-label="Pune 100"]');
  await expect.poll(() => number(page, '.seat.mine .sum')).toBe(100);
  await page.click('#btnLeave');
  await page.waitForSelector('#tables [data-t="b2"]');
  await close();
});
