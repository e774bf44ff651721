/*
 * Checks with fake timers that a result stays readable for 2000 ms, while a hint may be replaced
 * at once.
 */
import { expect, test, vi } from 'vitest';
import { hint, msg, nextHint } from './message.ts';

test('message line: a spin that starts at once leaves the player time to read the last result', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<p id="msg"></p>';
  const line = document.querySelector('p')!;
  const shownAfter = (ms: number) => {
    vi.advanceTimersByTime(ms);
    return line.textContent;
  };

  msg('The wild fills the reel');
  nextHint('Auto-play is on');
  expect(shownAfter(1500)).toBe('The wild fills the reel');
  // 2500 ms have passed by now, so the delayed hint has been written.
  expect(shownAfter(1000)).toBe('Auto-play is on');

  msg('The wild fills the reel');
  nextHint();
  // A new message cancels the pending clearing of the line.
  msg('A win');
  expect(shownAfter(9000)).toBe('A win');

  hint('Hold a reel');
  nextHint();
  expect(shownAfter(1)).toBe('');
  vi.useRealTimers();
});
