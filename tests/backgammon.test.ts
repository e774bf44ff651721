import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage, type Player } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal({ settings: { table_ro: { botWaitSec: 600, turnSec: 600 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const OPEN = '#board [aria-disabled="false"]';

/** Returns the checkers on each point, in the order of this player's board. */
const checkersByPoint = ({ page }: Player) =>
  page.$$eval('.point', all =>
    all.map(point => point.getAttribute('aria-label')!.split(': ')[1] ?? ''),
  );

test('backgammon: two players move by mouse and keyboard, each seeing the board from their own side', async () => {
  const address = `${portal.url}/games/table_ro/index.html`;
  const players = [await openPage(address), await openPage(address, { width: 844, height: 390 })];
  for (const { page } of players) await page.click('[data-t="tr1"]');
  const first = await Promise.race(
    players.map(async player => {
      await player.page.waitForSelector(OPEN, { state: 'attached' });
      return player;
    }),
  );
  const second = players.find(player => player !== first)!;
  const start = await checkersByPoint(first);

  // Moves a checker and takes the move back.
  await first.page.click(OPEN);
  const target = first.page.locator('.point.dest');
  if (await first.page.locator('.checker.sel').count()) await target.first().click();
  await first.page.click('#btnUndo');
  expect(await checkersByPoint(first)).toEqual(start);

  // Plays the whole turn with the keyboard: selects the first checker that can move, then its first
  // target.
  while (await first.page.locator(OPEN).count()) {
    const lit = (await first.page.locator('.checker.sel').count()) > 0;
    await (lit ? target : first.page.locator(OPEN)).first().press('Enter');
  }
  await second.page.click('#btnRoll');
  await expect.poll(() => checkersByPoint(first)).not.toEqual(start);
  const moved = await checkersByPoint(first);
  await expect.poll(() => checkersByPoint(second)).toEqual(moved.toReversed());
  await Promise.all(players.map(player => player.close()));
});
