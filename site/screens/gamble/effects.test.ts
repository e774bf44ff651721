/*
 * Tests the three gamble effects on one small page, with fake timers in place of real waiting. The
 * celebration is followed through its delays by moving the clock, while the pile and the hint are
 * checked directly after each call. The modules keep their state between calls, and the page is
 * shared too, so the order of steps within a test matters.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GambleHint } from './hint.ts';
import { PyrWin } from './ladder-top.ts';
import { GambleStack } from './pile.ts';

// The hint module starts a timer when it is imported, so the fake timers have to exist before.
vi.hoisted(() => void vi.useFakeTimers());

document.body.innerHTML = `<div id="stage"><div id="gamble" hidden>
  <div id="gCardBox"></div><div class="gtray"><b class="glab"></b><i class="ghist"></i></div>
  <p class="gchoice"></p></div></div>`;
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const layer = () => document.querySelector<HTMLElement>('.pyrWin');

test('gamble: the celebration lights up the ladder first, and a tap ends it', async () => {
  const rows = Array.from({ length: 6 }, () => document.createElement('i'));
  const sound = vi.fn(() => {
    throw new Error('no sound here');
  });
  const done = vi.fn();
  void PyrWin.play({ rows, amount: 320, sound }).then(done);
  await vi.advanceTimersByTimeAsync(100);
  // After 100 ms, the steps due at 0 and 90 ms are lit, which are the two lowest rows, 5 and 4.
  // Row 3 is the last dark one.
  expect(rows.map(row => row.classList.contains('pyrLit')).lastIndexOf(false)).toBe(3);
  expect(layer()).toBeNull();

  // Six rows delay the layer by 6 × 90 + 250 = 790 ms, so it is there at 800 ms.
  await vi.advanceTimersByTimeAsync(700);
  expect(layer()?.textContent).toContain('PIRAMIDA CÂȘTIGATĂ!');
  expect(sound).toHaveBeenCalledOnce();
  layer()?.click();
  // The layer takes 300 ms to leave after the tap: at 290 ms the promise is still open, at 310 ms
  // it is fulfilled.
  await vi.advanceTimersByTimeAsync(290);
  expect(done).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(20);
  expect(done).toHaveBeenCalledOnce();
  expect(layer()).toBeNull();
  expect(rows.some(row => row.classList.contains('pyrLit'))).toBe(false);
});

test('gamble: guessed cards lie to the left of the next card, closer together if there are many', () => {
  const positions = () =>
    [...document.querySelectorAll<HTMLElement>('.guessed')].map(card => card.style.left);
  GambleStack.reset();
  GambleStack.push('a.webp');
  // An empty picture adds no card, so only two are expected below.
  GambleStack.push('');
  GambleStack.push('b.webp');
  expect(positions()).toEqual(['-166px', '-83px']); // steps of a quarter of the card width (330)
  GambleStack.push('c.webp');
  GambleStack.push('d.webp');
  // Four cards are too many for quarter steps: 0.9 × 330 / 4 is rounded down to 74, and the newest
  // card lies one step to the left.
  expect(positions()[3]).toBe('-74px');
  expect(document.querySelector('.gchoice + .gLine .glab')?.textContent).toBe('ISTORIC DUBLAJE');
  GambleStack.reset();
  expect(positions()).toEqual([]);
});

test('gamble: the hint is visible only while the gamble is open', () => {
  const dot = () => document.querySelector<HTMLElement>('#stage > i');
  const gamble = document.getElementById('gamble')!;
  GambleHint.set('red');
  expect(dot()?.hidden).toBe(true);
  gamble.hidden = false;
  GambleHint.set('black');
  expect(dot()?.hidden).toBe(false);
  // A colour that isn't in the table hides the dot, even though the gamble is open.
  GambleHint.set('green');
  expect(dot()?.hidden).toBe(true);
});
