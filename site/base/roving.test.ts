import { expect, test } from 'vitest';
import { ahead } from './roving.ts';

const square = [0, 1, 2].flatMap(y => [0, 1, 2].map(x => ({ x: 100 * x, y: 100 * y })));
// The corner of a nine men's morris board, two points in line with it, and one on the inner ring.
const ring = [
  { x: 0, y: 0 },
  { x: 300, y: 0 },
  { x: 100, y: 100 },
  { x: 0, y: 300 },
];

test.each<[string, typeof square, number, [number, number], number]>([
  ['to the right', square, 4, [1, 0], 5],
  ['up', square, 4, [0, -1], 1],
  ['nowhere from the edge', square, 2, [1, 0], -1],
  ['straight on rather than to what is nearer off the way', ring, 0, [1, 0], 1],
  ['to a place off the way when none lies straight on', ring, 1, [0, 1], 2],
])('an arrow key leads %s', (_, places, from, way, to) => {
  expect(ahead(places[from], places, way)).toBe(to);
});
