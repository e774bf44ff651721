import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { trackAbsences } from './absence.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('reports an absent player as late, then as missing, but not after a page has opened', () => {
  const here = new Set<number>();
  const reports: [what: string, player: number][] = [];
  const report = (what: string) => (player: number) => reports.push([what, player]);
  const isHere = (player: number) => here.has(player);
  const absences = trackAbsences({ isHere, late: report('late'), missing: report('missing') });

  for (const player of [1, 2, 3]) absences.begin(player);
  vi.advanceTimersByTime(14_999);
  expect(reports).toEqual([]);
  absences.end(1);
  vi.advanceTimersByTime(1);
  expect(reports).toEqual([
    ['late', 2],
    ['late', 3],
  ]);
  absences.end(2);
  here.add(4);
  absences.begin(4);
  vi.advanceTimersByTime(45_000);
  expect(reports.slice(2)).toEqual([['missing', 3]]);
  vi.advanceTimersByTime(600_000);
  expect(reports).toHaveLength(3);
});
