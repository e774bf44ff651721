import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, newContext, openPage, placeOf } from './kit/browser.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;
let address: string;
beforeAll(async () => {
  // A long betting time, so that it doesn't end before a slow browser has placed the bets.
  portal = await openPortal({ settings: { roulette: { betSec: 300 } } });
  address = `${portal.url}/games/roulette/index.html`;
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const number = async (page: Page, id: string) =>
  Number((await page.locator(id).textContent())?.replaceAll('.', ''));
const bet = (page: Page, name: string) => page.click(`#rBoard [aria-label^="Pariu ${name}"]`);
/**
 * Sits down and waits for the betting phase, because another player's round may still be running.
 */
async function sit(page: Page): Promise<void> {
  await page.click('#tables [data-t="r1"]');
  await page.waitForFunction(() => document.getElementById('phaseTxt')?.textContent === 'PARIAZĂ');
}
/** Sits down and waits until the board, which covers the wheel on phones, accepts taps. */
async function sitOnPhone(page: Page): Promise<void> {
  await page.click('#tables [data-t="r1"]');
  await page.waitForSelector('#seatCtl:not([hidden])');
  await noticeChange(page);
}

test('roulette: two players at a table see the same number, and each is paid once', async () => {
  const ana = await openPage(address);
  const dan = await openPage(address);
  for (const { page } of [ana, dan]) await sit(page);
  const credit = await number(ana.page, '#credit');

  // Together these bets cover all numbers except zero, and pay back exactly what they cost.
  for (const name of ['roșu', 'negru', 'par', 'impar']) await bet(ana.page, name);
  await bet(dan.page, 'Duzină');
  await expect.poll(() => number(ana.page, '#credit')).toBe(credit - 20);
  await ana.page.click('#bUndo');
  await expect.poll(() => number(ana.page, '#credit')).toBe(credit - 15);
  await bet(ana.page, 'impar');
  await expect.poll(() => number(ana.page, '#credit')).toBe(credit - 20);

  // A reload during the round restores the seat and the bets.
  await ana.page.reload();
  await expect.poll(() => number(ana.page, '#myTotal')).toBe(20);

  await ana.page.click('#btnSpin');
  await dan.page.click('#btnSpin');
  const landed = (page: Page) => page.locator('#resBall:not([hidden]) #resNum').textContent();
  const [hers, his] = await Promise.all([landed(ana.page), landed(dan.page)]);
  expect(hers).toBe(his);
  await expect.poll(() => number(ana.page, '#credit')).toBe(hers === '0' ? credit - 20 : credit);
  await ana.close();
  await dan.close();
});

test('roulette: bets work without WebSockets', async () => {
  const context = await newContext();
  await context.addInitScript(() => {
    globalThis.WebSocket = class extends WebSocket {
      constructor() {
        super('ws://127.0.0.1:1');
      }
    };
  });
  const { page, close } = await openPage(address, { context, allow: /WebSocket/ });
  await sit(page);
  const credit = await number(page, '#credit');
  await bet(page, 'roșu');
  await expect.poll(() => number(page, '#credit')).toBe(credit - 5);
  await close();
});

test('roulette: a server restart refunds the stake, and the player can sit down again', async () => {
  const { page, close } = await openPage(address, { allow: /socket\.io|ERR_CONNECTION_REFUSED/ });
  await sit(page);
  const credit = await number(page, '#credit');
  await bet(page, 'roșu');
  await expect.poll(() => number(page, '#credit')).toBe(credit - 5);
  await portal.stop();
  await portal.startAgain();
  await page.waitForSelector('#tables [data-t="r1"]');
  await expect.poll(() => number(page, '#credit')).toBe(credit);
  // Right after the list has opened again, presses are ignored.
  await noticeChange(page);
  await sit(page);
  await bet(page, 'roșu');
  await expect.poll(() => number(page, '#myTotal')).toBe(5);
  await close();
});

test('roulette in demo mode: a reload refunds the stake on the table', async () => {
  const { page, close } = await openPage(address, { demo: true });
  await sit(page);
  const credit = await number(page, '#credit');
  await bet(page, 'roșu');
  await expect.poll(() => number(page, '#credit')).toBe(credit - 5);
  await page.reload();
  await page.waitForSelector('#tables [data-t="r1"]');
  await expect.poll(() => number(page, '#credit')).toBe(credit);
  await close();
});

test('roulette: table, bets and the lines between numbers can be reached with the keyboard', async () => {
  const { page, close } = await openPage(address, { demo: true });
  await page.focus('#tables [data-t="r1"]');
  await page.keyboard.press('Enter');
  await page.waitForSelector('[aria-label="Pariu roșu"]:focus');
  await noticeChange(page);
  for (const key of ['Enter', 'ArrowUp', 'Enter', 'Shift+ArrowRight', 'Enter'])
    await page.keyboard.press(key);
  expect(await number(page, '#myTotal')).toBe(15);
  await page.waitForSelector('[aria-label^="Pariu Cal"]:focus');
  await close();
});

test('roulette on a phone: taps near lines and corners place split and corner bets, and show their names', async () => {
  const { page, close } = await openPage(address, { demo: true, width: 844, height: 390 });
  await sitOnPhone(page);
  const { x, y, width, height } = await placeOf(page.locator('[aria-label^="Pariu Număr 17"]'));
  expect(Math.min(width, height)).toBeGreaterThan(32);
  const [middle, half] = [x + width / 2, y + height / 2];
  for (const [dx, dy, name] of [
    [0, 0, 'Număr 17 '],
    [0.3, 0, 'Cal 17, 20 '],
    [0.35, 0.35, 'Careu (4 numere) 16, 17, 19, 20 '],
  ] as const) {
    await page.touchscreen.tap(middle + dx * width, half + dy * height);
    await expect.poll(() => page.locator('#tip').textContent()).toContain(name);
  }
  expect(await number(page, '#myTotal')).toBe(15);
  await close();
});

test('roulette on a phone: a tap places no bet just after the board has changed its size', async () => {
  const { page, close } = await openPage(address, { demo: true, width: 844, height: 390 });
  await sitOnPhone(page);
  const tap = (resize: boolean) =>
    page.evaluate(first => {
      // Simulates a player without a seat, for whom the board is small.
      if (first) document.getElementById('seatCtl')!.hidden = true;
      const board = document.getElementById('rBoard')!;
      const { x, y, width, height } = board.getBoundingClientRect();
      const point = { clientX: x + width / 2, clientY: y + height / 2 };
      for (const type of ['pointerdown', 'pointerup'])
        board.dispatchEvent(new PointerEvent(type, { ...point, bubbles: true }));
      return document.getElementById('myTotal')!.textContent;
    }, resize);
  expect(await tap(true)).toBe('0');
  await expect.poll(() => tap(false)).toBe('5');
  await close();
});

test('roulette on a phone: a tap without enough credit opens a message and clicks nothing in it', async () => {
  const { page, close } = await openPage(address, { demo: true, width: 844, height: 390 });
  await sitOnPhone(page);
  await page.evaluate(() => VeskProfile.localCredit(4 - VeskProfile.get().credit));
  const { x, y, width, height } = await placeOf(page.locator('[aria-label="Pariu roșu"]'));
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.waitForTimeout(300);
  expect(await page.locator('.vqDlg').textContent()).toContain('Ai rămas fără credite');
  await close();
});

test('live roulette: takes over seat and bets from the roulette page, and the camera ends on the ball', async () => {
  const { page, close } = await openPage(address, { width: 1920, height: 1080 });
  await sit(page);
  const credit = await number(page, '#credit');
  await bet(page, 'roșu');
  await expect.poll(() => number(page, '#credit')).toBe(credit - 5);
  await page.goto(`${portal.url}/games/roulettelive/index.html`);
  await expect.poll(() => number(page, '#myTotal')).toBe(5);

  // Positions of some bets in the picture of the table.
  const felt: [x: number, y: number, name: string][] = [
    [852, 651, 'Cal 1, 2 '],
    [839, 747, 'Stradă 1, 2, 3 '],
    [879, 747, 'Linie (6 numere) 1, 2, 3, 4, 5, 6 '],
    [1737, 630, 'Coloană '],
    [1209, 828, 'roșu'],
  ];
  for (const [x, y, name] of felt) {
    const under = ([x, y]: number[]) => document.elementFromPoint(x, y)?.getAttribute('aria-label');
    // Repeats the check, because the loading curtain may still cover the page.
    await expect.poll(() => page.evaluate(under, [x, y])).toMatch(`Pariu ${name}`);
  }

  await page.click('#btnSpin');
  // Measured in the page, because the result is visible for only a few seconds.
  await page.waitForFunction(() => {
    const { x, y, width, height } = document.querySelector('#ball')!.getBoundingClientRect();
    const isMiddle = Math.hypot(x + width / 2 - 960, y + height / 2 - 520) < 1;
    return isMiddle && document.querySelector('#resBall:not([hidden])');
  });
  await close();
});
