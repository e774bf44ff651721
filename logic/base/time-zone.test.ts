import { expect, test } from 'vitest';
import { dayStart } from './time-zone.ts';

test('dayStart: returns midnight in Romania', () => {
  const at = Date.parse('2026-07-10T00:30+03:00');
  expect(new Date(dayStart(at))).toEqual(new Date('2026-07-10T00:00+03:00'));
});
