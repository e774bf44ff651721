import { expect, test, vi } from 'vitest';
import { sendTimer } from './send-timer.ts';

/** A player who keeps clicking for two seconds. */
const CLICKS = Array.from({ length: 14 }, (_, i) => 150 * i);

test.each([
  ['after a pause in clicking', [0, 200, 400], undefined, [700]],
  ['within a second, however long the player clicks', CLICKS, undefined, [1000, 2050]],
  [
    'a second before betting closes, and then at once',
    [0, 900, 1100, 1400],
    2000,
    [300, 1000, 1100, 1400],
  ],
  ['at once if betting should already have closed', [600, 700], 500, [600, 700]],
])('bets are sent %s', async (_, changes, closesIn, expected) => {
  vi.useFakeTimers();
  const start = performance.now();
  const sent: number[] = [];
  const timer = sendTimer(300, () => {
    timer.stop();
    // Fake timers round a delay of 0 up to 1 ms.
    sent.push(10 * Math.round((performance.now() - start) / 10));
  });
  if (closesIn !== undefined) timer.closesIn(closesIn);
  for (const at of changes) setTimeout(timer.restart, at);
  await vi.advanceTimersByTimeAsync(5000);
  expect(sent).toEqual(expected);
});
