import { expect, test } from 'vitest';
import { blindsOf, tablesOf } from './evening.ts';

test.each([
  [3000, [20, 30, 50, 80, 120, 200]],
  // Even with the smallest possible stack, the small blind grows with every level.
  [100, [1, 2, 3, 4, 6, 10]],
])('with %i chips the small blinds are %j', (stack, expected) => {
  const blinds = expected.map((_, i) => blindsOf(i + 1, stack));
  expect(blinds).toEqual(expected.map(sb => [sb, 2 * sb]));
});

test.each([
  [27, 90, 3, 10],
  [28, 90, 4, 10],
  [27, 18, 2, 2],
  [0, 5, 1, 1],
])(
  '%i to %i players at tables of nine need %i to %i tables',
  (minEntrants, maxPlayers, least, most) => {
    const rules = { seats: 9, minEntrants, maxPlayers } as Parameters<typeof tablesOf>[0];
    expect(tablesOf(rules)).toEqual({ least, most });
  },
);
