import type { IncomingMessage } from 'node:http';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { hear, isStuck } from './heartbeat.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test.each<[string, silences: number[], now: number, stuck: boolean]>([
  ['is slow, and has just answered', [7100, 7100], 0, false],
  ['is slow, and about to answer', [7000, 7000], 6900, false],
  ['has brought nothing for long', [5000, 5000], 7100, true],
  ['is back from standing still', [5000, 9000, 0, 500], 1000, true],
  ['has been back for a while', [5000, 9000, 0, 500], 2600, false],
  ['has only just been opened', [0, 100], 1000, true],
])('tells of a line that %s whether its page sees what happens', (_, silences, now, stuck) => {
  const line = {} as IncomingMessage;
  hear(line);
  for (const silence of silences) {
    vi.advanceTimersByTime(silence);
    hear(line);
  }
  vi.advanceTimersByTime(now);
  expect(isStuck(line)).toBe(stuck);
});
