import { expect, test, vi } from 'vitest';
import { openSocket } from './realtime-connection.ts';
import { RETRY_MS } from './retry.ts';

test.each([
  ['the server has closed', 'io server disconnect', 1],
  ['the page has closed', 'io client disconnect', 0],
])('a connection that %s (%s) is opened again %i times', (_, reason, times) => {
  vi.useFakeTimers();
  const listeners: Record<string, (reason: string) => void> = {};
  const connect = vi.fn();
  const on = (event: string, run: (reason: string) => void) => {
    listeners[event] = run;
  };
  openSocket((() => ({ active: false, on, connect })) as never, '', () => null);
  listeners.disconnect(reason);
  vi.advanceTimersByTime(RETRY_MS);
  vi.useRealTimers();
  expect(connect).toHaveBeenCalledTimes(times);
});
