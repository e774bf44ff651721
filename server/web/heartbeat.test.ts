import type { IncomingMessage } from 'node:http';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { isStalled, recordPacket } from './heartbeat.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test.each<[string, silences: number[], now: number, stuck: boolean]>([
  ['is slow and has just answered', [7100, 7100], 0, false],
  ['is slow and about to answer', [7000, 7000], 6900, false],
  ['has been silent for too long', [5000, 5000], 7100, true],
  ['has only just recovered', [5000, 9000, 0, 500], 1000, true],
  ['recovered a while ago', [5000, 9000, 0, 500], 2600, false],
  ['has only just been opened', [0, 100], 1000, true],
])('recognises whether a connection is stalled: one that %s', (_, silences, now, stuck) => {
  const connection = {} as IncomingMessage;
  recordPacket(connection);
  for (const silence of silences) {
    vi.advanceTimersByTime(silence);
    recordPacket(connection);
  }
  vi.advanceTimersByTime(now);
  expect(isStalled(connection)).toBe(stuck);
});
