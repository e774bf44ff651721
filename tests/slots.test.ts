import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { SLOT_THEMES } from '../logic/index.ts';
import { closeBrowser, openPage } from './kit/browser.ts';
import { seeded } from './kit/chance.ts';
import { openPortal } from './kit/portal.ts';
import { aim, drawing, steered } from './kit/reels.ts';

const chance = steered(seeded(4));
let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal({ rnd: chance.rnd });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const address = (id: string) => `${portal.url}/games/${id}/index.html`;

const { dacii, fruitcrash, luckydrop } = SLOT_THEMES;
const LOSS = 'lup draco sica draco lup\nsica tezaur cupa lup draco\ncupa bratari lup sica cupa';
const WOLVES = 'cupa sica draco sica cupa\nlup lup lup cupa draco\nsica draco sica cupa sica'; // 18 × bet
const SUNS = 'soare cupa lup sica draco\nlup soare sica cupa lup\nsica draco cupa lup soare'; // 2 × total bet

interface State {
  credit: number;
  phase: string;
  win: number;
  freeSpins: number;
}
const state = (page: Page): Promise<State> =>
  page.evaluate(() =>
    (globalThis as never as { VeskGame: { getState(): State } }).VeskGame.getState(),
  );

const number = async (page: Page, id: string) =>
  Number((await page.locator(`#${id}`).textContent())?.replaceAll('.', ''));

/** Waits until the player can act again. */
const settled = (page: Page, phase = 'idle') =>
  expect.poll(async () => (await state(page)).phase, { timeout: 30_000 }).toBe(phase);

/** Waits for the machine; its reels then turn only briefly. */
async function ready(page: Page): Promise<void> {
  await page.locator('#btnStart:enabled, #modal:visible').first().waitFor();
  await page.evaluate(() => {
    const { config } = (globalThis as never as { VeskGame: { config?: object } }).VeskGame;
    Object.assign(config ?? {}, { reelStopFirst: 60, reelStopGap: 130 });
  });
}

async function openSlot(id: string, options = {}) {
  const player = await openPage(address(id), { calm: true, ...options });
  await ready(player.page);
  return player;
}

async function spin(page: Page, picture: string, phase?: string): Promise<void> {
  chance.next(...aim(dacii, picture));
  await page.click('#btnStart');
  await settled(page, phase);
}

test('a win waits through a reload and reaches the account to the last credit', async () => {
  const { page, close } = await openSlot('dacii');
  const before = await number(page, 'credit');
  await spin(page, WOLVES, 'showing');
  await expect.poll(() => number(page, 'winVal')).toBe(18);
  expect(await number(page, 'credit')).toBe(before - 9);

  await page.reload();
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 18);
  expect((await state(page)).credit).toBe(before + 9);
  await close();
});

test('START collects, DUBLAJ doubles up to the top', async () => {
  const { page, close } = await openSlot('dacii');
  const before = await number(page, 'credit');
  await spin(page, WOLVES, 'showing');
  await page.click('#btnStart');
  await expect.poll(() => number(page, 'credit')).toBe(before + 9);

  await spin(page, WOLVES, 'showing');
  await page.click('#btnDouble');
  for (let step = 1; step <= 5; step++) {
    chance.next(0.9, 0); // a black card
    await page.locator('#gBlack:enabled').click();
    await expect.poll(() => page.locator('#gStake').textContent()).toBe(String(18 * 2 ** step));
  }
  await settled(page);
  await expect.poll(() => number(page, 'credit')).toBe(before + 9 - 9 + 18 * 32);
  await close();
});

test('a lost answer loses nothing', async () => {
  const { page, close } = await openSlot('dacii', { allow: /Failed to load|ERR_/ });
  const before = await number(page, 'credit');
  await page.route(
    '**/api/slot/dacii/spin',
    async route => {
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await spin(page, WOLVES);
  await expect.poll(() => page.locator('#mTitle').textContent()).toBe('FĂRĂ CONEXIUNE');
  await page.click('#mBtn');
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 18);
  expect(await page.locator('#msg').textContent()).toContain('Ai încasat câștigul rămas: 18');
  await close();
});

test('a reel can be held after a loss', async () => {
  const { page, close } = await openSlot('dacii');
  await spin(page, LOSS);
  const middle = page.locator('.reel').nth(2);
  await middle.click();
  await page.locator('.reel').nth(3).click();
  expect(await page.locator('#msg').textContent()).toBe('Poți bloca maxim 1 role.');
  const pictures = () =>
    middle.locator('.cell').evaluateAll(cells => cells.map(cell => (cell as HTMLImageElement).src));
  const before = await pictures();
  await page.click('#btnStart');
  await settled(page);
  expect(await pictures()).toEqual(before);
  await close();
});

test('free spins left behind go on after a reload and pay together', async () => {
  const { page, close } = await openSlot('dacii');
  const before = (await state(page)).credit;
  chance.next(...aim(dacii, SUNS));
  await page.click('#btnStart');
  await expect.poll(async () => (await state(page)).freeSpins, { timeout: 15_000 }).toBe(10);
  await page.reload();
  await expect.poll(() => page.locator('#mText').textContent()).toContain('Mai ai 10 rotiri');
  await ready(page);
  for (let i = 0; i < 10; i++) chance.next(...aim(dacii, i === 9 ? WOLVES : LOSS));
  await page.click('#mBtn');
  await expect.poll(async () => (await state(page)).phase, { timeout: 50_000 }).toBe('showing');
  await page.click('#bigwin');
  await page.click('#bigwin');
  await page.click('#btnStart');
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 18 + 36);
  await close();
});

test('balls of the Plinko bonus pay what the rules have decided', async () => {
  const { page, close } = await openSlot('luckydrop');
  const before = (await state(page)).credit;
  const board = 'plinko bar stea bar2 bar\nbar plinko bar3 plinko stea\nstea bar2 bar bar cirese';
  const { weights } = luckydrop.plinko!;
  chance.next(...aim(luckydrop, board), ...[0, 1, 2].map(bucket => drawing(weights, bucket)));
  await page.click('#btnStart');
  for (let ball = 0; ball < 3; ball++) await page.locator('#plDrop:enabled').click();
  await page.locator('#plEnd').click();
  await settled(page, 'showing');
  expect((await state(page)).win).toBe((2 + 5 + 10) * 5);
  await page.locator('#bigwin').click();
  await page.locator('#bigwin').click();
  await page.click('#btnStart');
  await expect.poll(() => number(page, 'credit')).toBe(before - 5 + 85);
  await close();
});

test('a cascade goes straight to the credit', async () => {
  const { page, close } = await openSlot('fruitcrash');
  const before = (await state(page)).credit;
  const rows = [
    'cirese cirese cirese pruna lamaie',
    'bar clopot pruna lamaie sapte',
    'clopot pruna lamaie sapte bar',
    'pruna lamaie sapte bar clopot',
    'lamaie sapte bar clopot pruna',
  ];
  const weights = fruitcrash.symbols.map(symbol => symbol.weight);
  chance.next(...aim(fruitcrash, rows.join('\n')), ...[0, 2, 1].map(i => drawing(weights, i)));
  await page.click('#btnStart');
  await expect.poll(async () => (await state(page)).win, { timeout: 15_000 }).toBe(3);
  await expect.poll(() => number(page, 'credit')).toBe(before - 5 + 3);
  await close();
});

test('demo mode keeps credit and game on the device', async () => {
  const { page, close } = await openSlot('dacii', { demo: true });
  await page.click('#btnStart');
  await expect
    .poll(async () => (await state(page)).phase, { timeout: 15_000 })
    .not.toBe('spinning');
  const { credit, win } = await state(page);
  await page.reload();
  await expect.poll(() => number(page, 'credit')).toBe(credit + win);
  await close();
});

test.each(Object.keys(SLOT_THEMES))('%s opens and plays', async id => {
  const { page, close } = await openSlot(id);
  const { credit } = await state(page);
  await page.click('#btnStart');
  await expect.poll(async () => (await state(page)).credit).not.toBe(credit);
  await close();
});
