import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stopwatch } from './stopwatch.ts';

const HOUR = 3_600_000;

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

test('the elapsed time stays correct if the system clock is set back and corrected', () => {
  const passed = stopwatch(Date.now);
  for (const shift of [0, -HOUR, HOUR, 0]) {
    vi.setSystemTime(Date.now() + shift);
    vi.advanceTimersByTime(1000);
    passed();
  }
  expect(passed()).toBe(4000);
});
