import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAbsences } from './absence.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('reports an absent player as late, then as missing, but not after a page has opened', () => {
  const here = new Set<number>();
  const told: [what: string, player: number][] = [];
  const tell = (what: string) => (player: number) => told.push([what, player]);
  const isHere = (player: number) => here.has(player);
  const absences = openAbsences({ isHere, late: tell('late'), missing: tell('missing') });

  for (const player of [1, 2, 3]) absences.begin(player);
  vi.advanceTimersByTime(14_999);
  expect(told).toEqual([]);
  absences.end(1);
  vi.advanceTimersByTime(1);
  expect(told).toEqual([
    ['late', 2],
    ['late', 3],
  ]);
  absences.end(2);
  here.add(4);
  absences.begin(4);
  vi.advanceTimersByTime(45_000);
  expect(told.slice(2)).toEqual([['missing', 3]]);
  vi.advanceTimersByTime(600_000);
  expect(told).toHaveLength(3);
});
