/*
 * Checks the idle watch on a fake clock that moves in ten-minute steps, so that fifteen minutes
 * without input can pass at once.
 */
import { expect, test, vi } from 'vitest';
import { noticeForgotten } from './forgotten.ts';
import type { BingoState } from './types.ts';

test('a page that nobody touches for long stands up, but never out of a match', () => {
  vi.useFakeTimers();
  const ui = { toast: vi.fn(), leaveTable: vi.fn(async () => false) };
  const look = noticeForgotten();
  const hears = (phase: string) => look({ me: 0, phase } as BingoState, ui);
  vi.advanceTimersByTime(10 * 60_000);
  // Restarts the wait: at minute 20 only ten minutes have passed since this movement, too few to
  // stand up.
  dispatchEvent(new Event('pointermove'));
  vi.advanceTimersByTime(10 * 60_000);
  hears('waiting');
  expect(ui.leaveTable).not.toHaveBeenCalled();
  vi.advanceTimersByTime(10 * 60_000);
  // Twenty minutes without input are over the limit, but a running match must block the departure.
  hears('playing');
  expect(ui.leaveTable).not.toHaveBeenCalled();
  hears('waiting');
  expect(ui.leaveTable).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
