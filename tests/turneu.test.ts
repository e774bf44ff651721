import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage } from './kit/browser.ts';
import { newClient } from './kit/client.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

const door = (path: string, body: object) =>
  fetch(`${portal.url}/door/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });

beforeAll(async () => {
  portal = await openPortal();
  // Two tables on which computer players leave seats for the player, and long time limits for a
  // slow browser.
  await door('settings', {
    pokerTourney: { seats: 3, minEntrants: 6, stack: 3000, levelMin: 60, namedPct: 0 },
    pokerro: { turnSec: 300 },
  });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const lost = /ERR_INTERNET|WebSocket|ERR_FAILED/;
const MINUTE = 60_000;

/** Presses a button if the player can use it now, and waits a moment. */
async function pressIfShown(page: Page, button: string): Promise<void> {
  await page.locator(button).evaluate((each: HTMLElement) => {
    if (each.getClientRects().length > 0) each.click();
  });
  await page.waitForTimeout(100);
}

/** Waits until it is the player's turn and the page accepts presses on the buttons. */
async function waitForTurn(page: Page): Promise<void> {
  await page.locator('#actions').waitFor();
  await noticeChange(page);
}

/** Moves the server's clock forward until the given countdown has ended. */
async function skipCountdown(countdown: string | null): Promise<void> {
  const [seconds, minutes, hours = 0] = countdown!.split(':').map(Number).reverse();
  await door('clock', { by: (hours * 60 + minutes) * MINUTE + (seconds + 1) * 1000 });
}

test('poker tournament: a player returns to the table after a reload, the table list and a lost connection, until the result', async () => {
  const { page, context, close } = await openPage(`${portal.url}/games/turneu/index.html`, {
    allow: lost,
  });
  await page.locator('[aria-label^="Loc liber la Masa 2,"]').first().click();
  await page.locator('#tAction', { hasText: 'Ești înscris la Turneu de poker' }).waitFor();
  await skipCountdown(await page.textContent('aside .countdown'));

  // The seat notice may arrive twice and interrupt the first navigation, so this checks the address
  // repeatedly.
  await expect.poll(() => page.url()).toContain('/games/pokerro/index.html?turneu=1&masa=');
  const bar = page.locator('#tHud');
  await page.locator('#tName', { hasText: 'TURNEU · MASA 2' }).waitFor();
  await waitForTurn(page);
  await page.click('#aCall');

  await page.reload();
  await page.locator('#actions').waitFor();
  await page.click('#btnLeave');
  await page.click('#mBtns .gold');
  await page.click('.tourney .button:text("LA MASA TA")');
  await bar.waitFor();
  expect(await page.locator('#lobby').isVisible()).toBe(false);

  await context.setOffline(true);
  const offline = page.locator('.barLine', { hasText: 'Se reconectează' });
  await offline.waitFor();
  await context.setOffline(false);
  await offline.waitFor({ state: 'hidden' });
  await waitForTurn(page);
  await page.click('#aFold');
  await page.locator('.seat.me:is(.folded, .out) > .av').waitFor();

  // A player who opens the page without naming a table is taken to the tournament table.
  await page.goto(`${portal.url}/games/pokerro/index.html`);
  await page.click('#thBoard');
  await page.locator('#tbList tr.me').waitFor();
  await page.click('#tbClose');

  // After 15 hours the blinds are so high that the tournament ends soon. The player always calls,
  // because waiting for each turn to time out would take too long.
  await door('clock', { by: 15 * 60 * MINUTE });
  const result = page.locator('#mTitle', { hasText: /FELICITĂRI|FĂRĂ PREMIU/ });
  while (!(await result.isVisible())) await pressIfShown(page, '#aCall');
  await page.click('#mBtns button');
  await door('clock', { by: 2 * MINUTE });
  await page.locator('.tourney', { hasText: 'ÎNCEPE ÎN' }).waitFor();
  await close();
});

test("poker tournament: updates of the tournament table and an ordinary table don't replace each other", async () => {
  const { page, close } = await openPage(`${portal.url}/games/pokerro/index.html`);
  const title = page.locator('#tName');
  const table = (await page.locator('#tables [data-t]').first().getAttribute('data-t'))!;
  await page.click('.tourney .button');
  await page.locator('.tourney', { hasText: 'Ești înscris' }).waitFor();
  const countdown = await page.textContent('.tourney .countdown');
  const credit = await page.textContent('#credit');
  await page.click(`[data-t="${table}"]`);
  await page.click('#biOk');
  await page.locator('.seat.me > .av').waitFor();
  const ordinary = (await title.textContent())!;

  await page.click('#btnHome');
  const question = page.locator('#modal', { hasText: 'TE RIDICI?' });
  await question.waitFor();
  await skipCountdown(countdown);
  // The player is taken to the tournament only after the hand at the ordinary table. Then the chips
  // at that table are refunded.
  const isLed = async () => {
    const led = (await title.textContent())?.startsWith('TURNEU · ');
    if (!led) await pressIfShown(page, '#aFold');
    return led;
  };
  await expect.poll(isLed).toBe(true);
  // Otherwise, the answer about the ordinary table would make the player leave the tournament.
  expect(await question.isVisible()).toBe(false);
  await expect.poll(() => page.textContent('#credit')).toBe(credit);
  // Another player sits down at the ordinary table. The page still receives updates of that table,
  // but must keep showing the tournament.
  const dan = await newClient(portal.url);
  const { socket } = await dan.connect('pokerro', '/pokerro');
  const sit = { id: table, seat: null, buyIn: 200 };
  expect(await socket.emitWithAck('sit', sit)).toMatchObject({ ok: true });
  await page.locator('#actions').waitFor();
  expect(await title.textContent()).toMatch(/^TURNEU · /);

  await page.evaluate(
    id => (globalThis as unknown as { VeskTables: { goTo(id: string): void } }).VeskTables.goTo(id),
    table,
  );
  await title.filter({ hasText: ordinary }).waitFor();
  expect(await page.locator('#tHud').isVisible()).toBe(false);
  // The tournament continues, but its updates must not replace the ordinary table.
  await page.waitForTimeout(3000);
  expect(await title.textContent()).toBe(ordinary);
  dan.close();
  await close();
});
