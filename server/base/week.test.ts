import { expect, test } from 'vitest';
import { weekStart } from './week.ts';

test.each([
  [
    'within the first second of the week',
    '2026-03-02T00:00:00.500+02:00',
    '2026-03-02T00:00+02:00',
  ],
  ['the last moment of the week before', '2026-03-01T23:59:59.999+02:00', '2026-02-23T00:00+02:00'],
  ['after the clocks went forward', '2026-03-29T12:00+03:00', '2026-03-23T00:00+02:00'],
  ['after the clocks went back', '2026-10-25T12:00+02:00', '2026-10-19T00:00+03:00'],
])('the week begins on Monday: %s', (_, at, monday) => {
  expect(new Date(weekStart(Date.parse(at)))).toEqual(new Date(monday));
});
