/*
 * Checks how long `followPosition` refuses presses after a board has moved. Fake timers drive the
 * clock, and a stub board moves when `left` changes; each test first waits a second until presses
 * count.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { followPosition } from './board-position.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  { movesMs: 0, ignoredMs: 400 },
  { movesMs: 400, ignoredMs: 600 },
  { movesMs: 1200, ignoredMs: 1400 },
])(
  'a board that moves for $movesMs ms accepts presses after $ignoredMs ms',
  ({ movesMs, ignoredMs }) => {
    let left = 0;
    const board = { getBoundingClientRect: () => ({ x: left, y: 0, width: 9, height: 9 }) };
    const acceptsPresses = followPosition(board as HTMLElement);
    vi.advanceTimersByTime(1000);
    expect(acceptsPresses()).toBe(true);

    for (let ms = 0; ms <= ignoredMs; ms += 10) {
      if (ms <= movesMs) left++;
      const isAccepted = acceptsPresses();
      // Nothing is asserted between the last certain refusal and `ignoredMs`: for a board moving
      // 400 ms, the steps from 410 to 600 may go either way.
      if (ms <= Math.max(movesMs, 390)) expect(isAccepted).toBe(false);
      vi.advanceTimersByTime(10);
    }
    expect(acceptsPresses()).toBe(true);
  },
);

test('a press on a moving board is ignored, even if the page was busy and reacts to it later', () => {
  let left = 0;
  const board = { getBoundingClientRect: () => ({ x: left, y: 0, width: 9, height: 9 }) };
  const acceptsPresses = followPosition(board as HTMLElement);
  vi.advanceTimersByTime(1000);
  left = 100;
  vi.advanceTimersByTime(100);
  const pressedAt = performance.now();
  vi.advanceTimersByTime(1000);
  // The board is still by now, but the press came only 100 ms after the jump, so its own time
  // decides.
  expect(acceptsPresses(pressedAt)).toBe(false);
  expect(acceptsPresses(performance.now())).toBe(true);
});
