/*
 * Plays whole rounds on the slot pages and checks the features that go beyond a plain spin: free
 * spins, expanding reels, Plinko, cascades, the gambles and new levels. The outcomes are fixed by
 * queueing draws with `slots.chance.next`, which must happen before the press that uses them. Most
 * expectations are sums on the credit read before the round, so a stake taken twice or a win paid
 * twice would show. All tests share one `slots`, opened before the first test, while each opens
 * and closes its own pages.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { SLOT_THEMES, VeskRules } from '../logic/index.ts';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser } from './kit/browser.ts';
import { loseReply } from './kit/failures.ts';
import { drawFor, drawsFor } from './kit/reels.ts';
import {
  endCelebration,
  KINGS,
  LOSS,
  number,
  openSlots,
  pressStart,
  type State,
  SUNS,
  state,
  WOLVES,
  waitForPhase,
  waitUntilReady,
} from './kit/slots.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

const { dacii, ferma, fruitcrash, luckydrop } = SLOT_THEMES;

let slots: Awaited<ReturnType<typeof openSlots>>;
beforeAll(async () => {
  slots = await openSlots();
});
afterAll(async () => {
  // The browser goes first, so that no page is still open when what serves it is closed.
  await closeBrowser();
  await slots.close();
});

test('free spins: continue after a reload and pay their total win', async () => {
  const { page, close } = await slots.open('dacii');
  const before = (await state(page)).credit;
  slots.chance.next(...drawsFor(dacii, SUNS));
  await pressStart(page);
  await expect.poll(async () => (await state(page)).freeSpins).toBe(10);
  await page.reload();
  await expect.poll(() => page.locator('#mText').textContent()).toContain('Mai ai 10 rotiri');
  await waitUntilReady(page);
  // All ten free spins are queued at once, because the test doesn't step in between them. Only the
  // tenth wins, so the total can't be shown before the last spin is over.
  for (let i = 0; i < 10; i++) slots.chance.next(...drawsFor(dacii, i === 9 ? WOLVES : LOSS));
  await page.click('#mBtn');
  await expect.poll(async () => (await state(page)).phase).toBe('showing');
  await page.locator('#bigwin').waitFor();
  await endCelebration(page);
  await pressStart(page);
  // One stake of 9 is paid, and the ten free spins cost nothing. The other 54 are what the first
  // spin and the free spins won together, and START pays them out.
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 18 + 36);
  await close();
});

test('expanded reel: is announced until the next spin if it brings no win', async () => {
  const { page, close } = await slots.open('ferma');
  // Each line is a row and each word a reel. The single "vaca" is in the middle of the second
  // reel, which gives a reel that expands without a win.
  const cow =
    'mar tractor cocos porc mar\nfloare vaca porc mar cocos\nmar tractor cocos floare porc';
  slots.chance.next(...drawsFor(ferma, cow));
  await pressStart(page);
  await waitForPhase(page);
  expect(await page.locator('#msg').textContent()).toBe('VACA SE ÎNTINDE PE TOATĂ ROLA!');
  await close();
});

test('Plinko bonus: balls pay the amounts that the server has drawn', async () => {
  const { page, close } = await slots.open('luckydrop');
  const before = (await state(page)).credit;
  // Three "plinko" symbols, on reels 1, 2 and 4, bring the three balls that are dropped below.
  const board = 'plinko bar stea bar2 bar\nbar plinko bar3 plinko stea\nstea bar2 bar bar cirese';
  const { weights } = luckydrop.plinko!;
  // The order counts: first the draws of the reels, then one draw for each ball, which sends the
  // balls to buckets 0, 1 and 2.
  slots.chance.next(
    ...drawsFor(luckydrop, board),
    ...[0, 1, 2].map(bucket => drawFor(weights, bucket)),
  );
  await pressStart(page);
  // `:enabled` makes each click wait until the button accepts the next ball.
  for (let ball = 0; ball < 3; ball++) await page.locator('#plDrop:enabled').click();
  await page.locator('#plEnd').click();
  await waitForPhase(page, 'showing');
  // The three balls pay 17 times the stake of 5, which is 85.
  expect((await state(page)).win).toBe((2 + 5 + 10) * 5);
  await page.locator('#bigwin').waitFor();
  await endCelebration(page);
  await pressStart(page);
  await expect.poll(() => number(page, 'credit')).toBe(before - 5 + 85);
  await close();
});

test("Plinko gamble: a lost reply doesn't undo the result", async () => {
  const { page, close } = await slots.open('luckydrop', { allow: /Failed to load|ERR_/ });
  const before = (await state(page)).credit;
  const bars = 'bar bar bar stea bar2\nstea bar2 bar3 bar2 stea\nbar2 bar3 stea bar3 bar';
  slots.chance.next(...drawsFor(luckydrop, bars));
  await pressStart(page);
  await waitForPhase(page, 'showing');
  await loseReply(page, '**/gamble');
  // Bucket 0 loses the whole win. The draw is queued and the reply set to fail before the gamble
  // starts, so the page has to learn of the loss in another way.
  slots.chance.next(drawFor(luckydrop.plinkoGamble!.weights, 0));
  await page.click('#btnDouble');
  await page.click('#plDrop');
  await page.locator('#plinko').waitFor({ state: 'hidden' });
  expect(await page.locator('#msg').textContent()).toContain('Dublajul s-a încheiat');
  // Only the stake of 5 is gone: the lost win must neither come back nor be added to the credit.
  expect(await state(page)).toMatchObject({ phase: 'idle', win: 0, credit: before - 5 });
  await close();
});

test('cascades: their wins are added to the credit at once', async () => {
  const { page, close } = await slots.open('fruitcrash');
  const before = (await state(page)).credit;
  // Only the three "cirese" at the start of the top row win. The other rows hold the same five
  // symbols, each row shifted by one, so that no symbol repeats within a row or a reel.
  const rows = [
    'cirese cirese cirese pruna lamaie',
    'bar clopot pruna lamaie sapte',
    'clopot pruna lamaie sapte bar',
    'pruna lamaie sapte bar clopot',
    'lamaie sapte bar clopot pruna',
  ];
  const weights = fruitcrash.symbols.map(symbol => symbol.weight);
  // The last three draws refill the cells that the winning symbols leave. They are three different
  // symbols, and the win stays at 3.
  slots.chance.next(
    ...drawsFor(fruitcrash, rows.join('\n')),
    ...[0, 2, 1].map(i => drawFor(weights, i)),
  );
  await pressStart(page);
  await expect.poll(async () => (await state(page)).win).toBe(3);
  // No START is pressed to collect: 5 is paid and 3 comes back by itself.
  await expect.poll(() => number(page, 'credit')).toBe(before - 5 + 3);
  await page.click('#btnTurbo');
  await page.reload();
  await page.locator('#btnTurbo[aria-pressed=true]').waitFor();
  await close();
});

test('cascades: a press as the spin ends starts no other spin', async () => {
  const { page, close } = await slots.open('fruitcrash');
  const phase = await page.evaluate(
    () =>
      new Promise(done => {
        const { VeskGame } = globalThis as never as { VeskGame: { getState(): State } };
        const start = document.querySelector<HTMLButtonElement>('#btnStart')!;
        start.click();
        // The observer's callback runs right after the script that changed the button, so the
        // click comes at the earliest moment at which the button is enabled again.
        new MutationObserver(() => {
          if (start.disabled) return;
          start.click();
          // The phase is read in the same task as the click, before anything else can change it.
          done(VeskGame.getState().phase);
        }).observe(start, { attributes: true });
      }),
  );
  expect(phase).toBe('idle');
  await close();
});

test('gamble: the highest win reaches the credit even if the reply was lost', async () => {
  // With a single step, the first right guess ends the gamble, so the win must reach the credit
  // without being collected.
  await slots.set({ maxGambleSteps: 1 });
  const { page, close } = await slots.open('dacii', { allow: /Failed to load|ERR_/ });
  const before = (await state(page)).credit;
  await slots.spin(page, WOLVES, 'showing');
  await loseReply(page, '**/gamble');
  await page.click('#btnDouble');
  slots.chance.next(0.9, 0); // a black card
  await page.click('#gBlack');
  await waitForPhase(page);
  // The win of 18 is doubled once, although the page never received the answer.
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 36);
  await close();
});

test('gamble: closes if another page has already collected the win', async () => {
  const { page, context, close } = await slots.open('dacii', { allow: /status of 400/ });
  const before = (await state(page)).credit;
  await slots.spin(page, WOLVES, 'showing');
  // Sharing the context gives both pages the same player. The win is then collected without the
  // first page noticing, so its gamble is refused with the status 400 allowed above.
  const other = await slots.open('dacii', { context });
  await other.page.evaluate(() => VeskProfile.game('dacii').collect());
  await page.click('#btnDouble');
  await page.click('#gBlack');
  await page.locator('#gamble').waitFor({ state: 'hidden' });
  expect(await state(page)).toMatchObject({ phase: 'idle', win: 0 });
  // The win is paid exactly once, and not doubled.
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 18);
  await close();
});

test('new level: is announced after the celebration, and auto-play continues afterwards', async () => {
  const { page, close } = await slots.open('dacii');
  // Copies the levels with both figures set to 1, so that a single spin is enough for a new level.
  // The copies leave `DEFAULTS` unchanged.
  const levels = VeskRules.DEFAULTS.levels.map(level => ({ ...level, spins: 1, played: 1 }));
  await slots.set({ levels });
  slots.chance.next(...drawsFor(dacii, KINGS));
  await page.click('#btnAuto');
  await page.locator('#bigwin').waitFor();
  // The celebration is still running, so the message about the level has to wait.
  expect(await page.locator('#modal').isVisible()).toBe(false);
  await endCelebration(page);
  await expect.poll(() => page.locator('#mTitle').textContent()).toBe('NIVEL NOU!');
  await page.click('#mBtn');
  // Nothing has pressed START since, so a spinning game shows that auto-play went on.
  await waitForPhase(page, 'spinning');
  await close();
});
