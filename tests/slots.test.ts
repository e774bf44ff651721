/*
 * Checks the basic round of the slot machine on its page: spinning, collecting, doubling and
 * holding reels, with mouse, keyboard and touch. Several tests aim at moments where a press or a
 * reply comes at the wrong time, and there the credit must show one stake and one win, or the
 * phase that no spin began. In the dacii theme a spin costs 9 and `WOLVES` pays 18, which explains
 * most of the sums. The tests share one `slots`, and its draws are queued before the press that
 * needs them.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { SLOT_THEMES } from '../logic/index.ts';
import { closeBrowser, placeOf, placeOnAppearance } from './kit/browser.ts';
import { loseReply } from './kit/failures.ts';
import { fingers } from './kit/fingers.ts';
import { noticeChange } from './kit/notice.ts';
import { drawsFor } from './kit/reels.ts';
import {
  KINGS,
  LOSS,
  number,
  openSlots,
  pressStart,
  type State,
  state,
  WOLVES,
  waitForPhase,
} from './kit/slots.ts';

let slots: Awaited<ReturnType<typeof openSlots>>;
beforeAll(async () => {
  slots = await openSlots();
});
afterAll(async () => {
  // Closed before `slots`, so that no page outlives what it is served by.
  await closeBrowser();
  await slots.close();
});

test("slot: a win that wasn't collected before a reload is added to the credit", async () => {
  const { page, close } = await slots.open('dacii');
  const before = await number(page, 'credit');
  await slots.spin(page, WOLVES, 'showing');
  await expect.poll(() => number(page, 'winVal')).toBe(18);
  // While the win is showing, only the stake has been taken. The 18 are kept apart until they are
  // collected.
  expect(await number(page, 'credit')).toBe(before - 9);

  await page.reload();
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 18);
  // The credit of the game's state must agree with the number on the page: 18 - 9 = 9 more than
  // before.
  expect((await state(page)).credit).toBe(before + 9);
  await close();
});

test('slot: START collects a win, DUBLAJ doubles it up to the last step', async () => {
  const { page, close } = await slots.open('dacii');
  const before = await number(page, 'credit');
  await slots.spin(page, WOLVES, 'showing');
  // With a win showing, START collects it and doesn't spin again.
  await pressStart(page);
  await expect.poll(() => number(page, 'credit')).toBe(before + 9);

  await slots.spin(page, WOLVES, 'showing');
  await page.click('#btnDouble');
  // Begins to watch before the first guess, because the title appears during the gamble. The
  // result is only awaited after the last step.
  const title = placeOnAppearance(page, '.pyrWin .title');
  for (let step = 1; step <= 5; step++) {
    slots.chance.next(0.9, 0); // a black card
    await page.locator('#gBlack:enabled').click();
    // The stake doubles with each right guess: 36, 72, 144, 288 and finally 576.
    await expect.poll(() => page.locator('#gStake').textContent()).toBe(String(18 * 2 ** step));
  }
  expect((await title).y).toBeLessThan(500); // not below the visible part of the page
  await waitForPhase(page);
  // Nothing is collected by hand, as the fifth step ends the gamble. The first round left 9 more
  // than before; the second takes 9 and pays 18 * 32 = 576.
  await expect.poll(() => number(page, 'credit')).toBe(before + 9 - 9 + 18 * 32);
  await close();
});

test('slot: spinning, ending a celebration, doubling and collecting work with the keyboard', async () => {
  const { page, close } = await slots.open('dacii');
  const before = await number(page, 'credit');
  slots.chance.next(...drawsFor(SLOT_THEMES.dacii, KINGS));
  await page.keyboard.press('Space');
  await page.locator('#bigwin').waitFor();
  // Presses the key twice at once. Between separate presses, the celebration could end by itself,
  // and the second press would collect the win.
  await page.evaluate(() => {
    for (let key = 0; key < 2; key++)
      dispatchEvent(new KeyboardEvent('keydown', { code: 'Space', key: ' ' }));
  });
  // Read only now, since the gamble below must double exactly this amount.
  const { win } = await state(page);

  await page.keyboard.press('d');
  await page.keyboard.press('Tab'); // moves the focus to the red button
  slots.chance.next(0.1, 0); // a red card
  await page.keyboard.press('Enter');
  await expect.poll(async () => (await state(page)).win).toBe(2 * win);
  // Escape collects, so it is pressed only once the button for collecting is enabled, after the
  // card has been dealt with.
  await page.locator('#gCollect:enabled').waitFor();
  await page.keyboard.press('Escape');
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 2 * win);
  await close();
});

test('slot: a STOP that comes too late starts no spin', async () => {
  const { page, close } = await slots.open('dacii');
  // Not awaited yet: the observer below has to be in place while this spin is still running.
  const press = slots.spin(page, LOSS);
  const phase = await page.evaluate(
    () =>
      new Promise(done => {
        const { VeskGame } = globalThis as never as { VeskGame: { getState(): State } };
        // Called as soon as the label has changed from START to STOP, and back again.
        new MutationObserver(() => {
          // The label also changes when the spin starts. Only the change back, with the game idle
          // again, is the moment for the late press.
          if (VeskGame.getState().phase !== 'idle') return;
          document.querySelector<HTMLElement>('#btnStart')!.click();
          done(VeskGame.getState().phase);
        }).observe(document.querySelector('#startTxt')!, { childList: true });
      }),
  );
  expect(phase).toBe('idle');
  await press;
  await close();
});

test('slot: after STOP, a double click starts no spin and a later press does', async () => {
  // Needs the animations, so that the spins last long enough to be stopped.
  const { page, close } = await slots.open('dacii', { animated: true });
  for (let spin = 0; spin < 2; spin++) slots.chance.next(...drawsFor(SLOT_THEMES.dacii, LOSS));
  const phases = await page.evaluate(async () => {
    const { VeskGame } = globalThis as never as {
      VeskGame: { config: { reelStopFirst: number }; getState(): State };
    };
    const wait = (ms: number) => new Promise(done => setTimeout(done, ms));
    /** Resolves as soon as the label changes from STOP to START. */
    const untilStartAgain = () =>
      new Promise(done => {
        // Resolves at the first change after the call, whatever the new label is, so it may only
        // be called once the label reads STOP.
        new MutationObserver(done).observe(document.querySelector('#startTxt')!, {
          childList: true,
        });
      });
    /**
     * Presses START and returns the game's phase afterwards. The time of the press is given, so that
     * it doesn't depend on the machine's speed.
     */
    const press = (timeStamp: number) => {
      const click = new MouseEvent('click');
      // `timeStamp` is read-only on events, so a property of the event itself hides the inherited
      // one.
      Object.defineProperty(click, 'timeStamp', { value: timeStamp });
      document.querySelector('#btnStart')!.dispatchEvent(click);
      return VeskGame.getState().phase;
    };

    press(performance.now());
    await untilStartAgain();
    const end = performance.now();
    // Meant as STOP, but the spin has just ended by itself. The game must stay idle.
    const tooLate = press(end);
    await wait(210);
    // The second half of a double click: 300 ms after the late press, it must still be ignored.
    const second = press(end + 300);

    VeskGame.config.reelStopFirst = 60_000; // only STOP ends this spin
    // Far enough from the last press to start the second spin, which then runs for half a second
    // before the next press stops it.
    press(end + 5000);
    await wait(500);
    press(end + 10_000);
    await untilStartAgain();
    await wait(210);
    // 320 ms after the press that stopped the spin, a press counts as a new one and starts a spin.
    return { tooLate, second, later: press(end + 10_320) };
  });
  expect(phases).toEqual({ tooLate: 'idle', second: 'idle', later: 'spinning' });
  await close();
});

test('slot: another press where the gamble was collected starts no spin', async () => {
  const { page, close } = await slots.open('dacii');
  const before = await number(page, 'credit');
  await slots.spin(page, WOLVES, 'showing');
  await page.click('#btnDouble');
  await page.waitForTimeout(500);
  // The place is measured beforehand and clicked by coordinates, because the button is gone after
  // the first press. The second press hits whatever lies there then.
  const { x, y, width, height } = await placeOf(page.locator('#gCollect'));
  for (let presses = 0; presses < 2; presses++) {
    await page.mouse.click(x + width * 0.8, y + height * 0.8);
    await page.waitForTimeout(500);
  }
  // 18 - 9 = 9 more than before: the win was collected, and no second stake was paid.
  expect(await state(page)).toMatchObject({ phase: 'idle', credit: before + 9 });
  await close();
});

test("slot: a lost reply doesn't lose the win", async () => {
  const { page, close } = await slots.open('dacii', { allow: /Failed to load|ERR_/ });
  const before = await number(page, 'credit');
  // The spin itself is carried out and only its answer is lost, so its win exists although the
  // page hasn't seen it.
  await loseReply(page, '**/api/slot/dacii/spin');
  await slots.spin(page, WOLVES);
  await expect.poll(() => page.locator('#mTitle').textContent()).toBe('FĂRĂ CONEXIUNE');
  await page.click('#mBtn');
  await expect.poll(() => number(page, 'credit')).toBe(before - 9 + 18);
  expect(await page.locator('#msg').textContent()).toContain('Ai încasat câștigul rămas: 18');
  await close();
});

test('slot: after a loss, one reel can be held with a tap but not with a swipe', async () => {
  const { page, close } = await slots.open('dacii');
  await slots.spin(page, LOSS);
  const middle = page.locator('.reel').nth(2);
  // Dragging from the third reel to the fifth is the swipe, which must not hold a reel.
  await middle.dragTo(page.locator('.reel').nth(4));
  expect(await page.locator('.held').count()).toBe(0);
  await middle.click();
  // One reel is held already, so a second one is refused with a message.
  await page.locator('.reel').nth(3).click();
  expect(await page.locator('#msg').textContent()).toBe('Poți bloca maxim 1 role.');
  const pictures = () =>
    middle.locator('.cell').evaluateAll(cells => cells.map(cell => (cell as HTMLImageElement).src));
  const before = await pictures();
  await pressStart(page);
  // The phase after the spin isn't always the same, because the other reels may win.
  await expect.poll(async () => (await state(page)).phase).not.toBe('spinning');
  // The same pictures in the same order show that the held reel didn't turn.
  expect(await pictures()).toEqual(before);
  await close();
});

test('slot: a reel that one thumb holds stays held when the other thumb presses START', async () => {
  const { page, close } = await slots.open('dacii', { width: 844, height: 390 });
  await slots.spin(page, LOSS);
  await noticeChange(page);
  // Waits for the request before START is pressed, as it could otherwise be missed.
  const spin = page.waitForRequest('**/api/slot/dacii/spin');
  const { press, lift } = await fingers(page);
  await press(1, '.reel >> nth=2');
  // The first finger is still down here, and it is lifted last. `nth=2` counts from 0, so the
  // third entry of `held` must be true.
  await press(2, '#btnStart');
  await lift(2);
  await lift(1);
  expect((await spin).postDataJSON().held).toEqual([false, false, true, false, false]);
  await close();
});

test('slot in demo mode: a reload keeps the credit and the win', async () => {
  const { page, close } = await slots.open('dacii', { demo: true });
  await pressStart(page);
  await expect.poll(async () => (await state(page)).phase).not.toBe('spinning');
  const { credit, win } = await state(page);
  await page.reload();
  // Holds for any outcome, so no draws are queued: after a loss `win` is 0, and after a win the
  // reload collects it.
  await expect.poll(() => number(page, 'credit')).toBe(credit + win);
  await close();
});
