import { expect, test, vi } from 'vitest';
import { openLive } from './live.ts';

test('a settings change is sent to every page, but not to all of them at once', () => {
  vi.useFakeTimers();
  const heard = Array.from({ length: 45 }, () => 0);
  const sockets = new Map(heard.map((_, page) => [page, { emit: () => ++heard[page] }]));
  const io = { on() {}, of: () => ({ on() {}, use() {}, sockets }) };
  const store = { whenSafe: (run: () => void) => run() };
  const live = openLive(io as never, {} as never, {} as never, store as never);
  const reached = () => heard.filter(times => times > 0).length;

  live.settingsChanged();
  expect(reached()).toBeGreaterThan(0);
  expect(reached()).toBeLessThan(heard.length / 2);

  // The settings change again before all pages were notified: each page gets one more event, not
  // two.
  heard.fill(0);
  live.settingsChanged();
  vi.runAllTimers();
  expect(heard).toEqual(heard.map(() => 1));
  vi.useRealTimers();
});
