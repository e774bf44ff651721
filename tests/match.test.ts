import { afterAll, beforeAll, expect, test } from 'vitest';
import { LIMITS } from '../server/web/rate-limits.ts';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, openPage, type Player } from './kit/browser.ts';
import { keepBotsAway, move, seatPlayers } from './kit/chess.ts';
import { audit } from './kit/crowd.ts';
import { openPortal } from './kit/portal.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
  await keepBotsAway(portal.url);
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const open = (options = {}) => openPage(`${portal.url}/games/sah/index.html`, options);
const credit = ({ page }: Player) => page.evaluate(() => VeskProfile.get().credit);
const matchBegins = ({ page }: Player) =>
  page.waitForSelector('html.in-round', { state: 'attached' });
const sit = ({ page }: Player, table: string) => page.click(`[data-t="${table}"]`);
/**
 * Returns to the table list as soon as the match is over, because the next match begins a few
 * seconds later.
 */
const leaveAfterMatch = ({ page }: Player) =>
  page.waitForFunction(() => {
    document.querySelector<HTMLElement>('#result:not([hidden]) #rLobby')?.click();
    return document.querySelector('#lobby:not([hidden])');
  });

test('chess: a match survives a reload and a lost connection, and the winner gets the pot', async () => {
  const lost = /ERR_INTERNET|WebSocket|ERR_FAILED/;
  const [ana, dan] = [await open({ allow: lost }), await open({ allow: lost })];
  const [white, black] = await seatPlayers(ana, dan, 'sh1');
  await expect.poll(() => credit(white)).toBe(1950);

  await move(white, 'f2', 'f3');
  await black.page.reload();
  await move(black, 'e7', 'e5');

  await white.context.setOffline(true);
  await white.page.waitForSelector('.barLine.urgent');
  await white.context.setOffline(false);
  await white.page.waitForSelector('.barLine', { state: 'hidden' });
  await move(white, 'g2', 'g4');
  await Promise.all([leaveAfterMatch(white), move(black, 'd8', 'h4')]);

  await black.page.waitForSelector('#result.won', { state: 'attached' });
  expect(await black.page.textContent('#rPrize')).toBe('+100');
  expect(await white.page.locator('#rPrize.lost').count()).toBe(1);
  await expect.poll(() => credit(white)).toBe(1950);
  await expect.poll(() => credit(black)).toBe(2050);
  await Promise.all([white.close(), black.close()]);
  // Stopping the server refunds the stakes that are still on the tables.
  await portal.stop();
  expect(audit(portal.data)).toMatchObject({ credit: 4000, ledger: 4000, wrong: 0 });
  await portal.startAgain();
});

test("whist: players who left a match don't see its result", async () => {
  const address = `${portal.url}/games/whist/index.html`;
  const players = [await openPage(address), await openPage(address)];
  const table = await players[0].page.locator('#tables [data-t]').first().getAttribute('data-t');
  // All players sit down at the same time, because computer players soon take the free seats.
  await Promise.all(players.map(player => sit(player, table!)));
  for (const player of players) await matchBegins(player);
  for (const { page } of players) {
    await page.click('#btnLeave');
    await page.click('#mBtns .danger');
    await page.waitForSelector('#lobby:not([hidden])');
  }
  expect(await players[0].page.locator('#result').isVisible()).toBe(false);
  for (const player of players) await player.close();
});

test('rummy: a player whose connection is rejected after a reload returns to the match automatically', async () => {
  const limits = { ...LIMITS };
  const busy = await openPortal({ limits });
  const { page, close } = await openPage(`${busy.url}/games/remi/index.html`);
  await page.click('#tables [data-t]');
  await page.waitForSelector('#btnLeave');

  limits.connect = { seconds: 1, player: 0.1 }; // a limit below 1 allows no connection
  await page.reload();
  await page.waitForSelector('#lnote.refusal');
  limits.connect = LIMITS.connect;
  await page.waitForSelector('#btnLeave');
  expect(await page.locator('#lobby').isVisible()).toBe(false);
  await close();
  await busy.close();
});

test("chess in demo mode: leaving a match costs the stake, closing the page doesn't", async () => {
  const player = await open({ demo: true, width: 844, height: 390 });
  const { page } = player;
  await sit(player, 'sh1');
  await matchBegins(player);
  await expect.poll(() => credit(player)).toBe(1950);
  await page.reload();
  await page.waitForSelector('[data-t="sh2"]');
  await expect.poll(() => credit(player)).toBe(2000);

  await sit(player, 'sh2');
  await matchBegins(player);
  await page.click('#btnLeave');
  await page.click('#mBtns .danger');
  await page.waitForSelector('#lobby:not([hidden])');
  await page.reload();
  await expect.poll(() => credit(player)).toBe(1750);
  await player.close();
});
