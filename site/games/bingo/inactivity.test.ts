import { expect, test, vi } from 'vitest';
import { inactivityWatch } from './inactivity.ts';
import type { BingoState } from './types.ts';

test('bingo: an inactive player loses the seat between two matches, never during one, and is told why', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<p id="toast" hidden></p>';
  const said = document.getElementById('toast')!;
  const leave = vi.fn();
  const look = inactivityWatch();
  const hears = (phase: string) => look({ me: 0, phase } as BingoState, leave);
  vi.advanceTimersByTime(10 * 60_000);
  dispatchEvent(new Event('pointermove'));
  vi.advanceTimersByTime(10 * 60_000);
  hears('waiting');
  expect(leave).not.toHaveBeenCalled();
  vi.advanceTimersByTime(10 * 60_000);
  hears('playing');
  expect(leave).not.toHaveBeenCalled();
  hears('waiting');
  expect(leave).toHaveBeenCalledOnce();

  vi.advanceTimersByTime(10 * 3_600_000);
  expect(said.hidden).toBe(false);
  dispatchEvent(new Event('pointermove'));
  vi.advanceTimersByTime(60_000);
  expect(said.hidden).toBe(true);
  vi.useRealTimers();
});
