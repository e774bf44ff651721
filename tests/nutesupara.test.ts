/*
 * Plays ludo on a demo page until the text of the player's own seat no longer shows zero progress.
 * The loop doesn't track turns: on each pass it presses the roll button or a movable pawn if one
 * is there, and then pauses briefly.
 */
import { afterAll, test } from 'vitest';
import { closeBrowser, openPage } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

afterAll(closeBrowser);

test('ludo in demo mode: the player rolls with the keyboard until a pawn leaves its base and moves', async () => {
  const portal = await openPortal();
  const player = await openPage(`${portal.url}/games/nutesupara/index.html`, { demo: true });
  const { page } = player;
  await page.click('[data-t]');
  const pawn = page.locator('.pawn.can').first();
  const roll = page.locator('#rollBtn:enabled');
  const way = () => page.locator('#np0 .way').innerText();
  // The loop reads the text of seat `np0`, so this seat must be the player's own.
  await page.waitForSelector('#np0.me');

  while ((await way()).includes('Pe drum 0')) {
    // The button or the pawn may disappear before it is pressed, because the turn has ended.
    if (await roll.count()) await roll.press('Enter', { timeout: 10_000 }).catch(() => {});
    // A failed click needs no handling, because the next pass looks again at what can be pressed.
    if (await pawn.count()) await pawn.click({ timeout: 10_000 }).catch(() => {});
    await page.waitForTimeout(50);
  }
  await player.close();
  await portal.close();
});
