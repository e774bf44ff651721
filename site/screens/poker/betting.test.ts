import { expect, test } from 'vitest';
import { shortAmount } from './amounts.ts';
import {
  type AdvanceChoice,
  advanceAction,
  buyRange,
  firstBuy,
  type Preset,
  preset,
} from './betting.ts';
import { layoutOf } from './layout.ts';
import { OVAL } from './oval.ts';

const turn = { toCall: 50, canCheck: false, canRaise: true, minTo: 100, maxTo: 903 };

test.each<[Preset, number, number]>([
  ['min', 150, 100],
  ['half', 150, 150],
  ['pot', 150, 250],
  ['pot', 5000, 903],
  ['allin', 150, 903],
])('the button "%s" with %i in the pot raises to %i', (name, pot, to) => {
  const opts = { ...turn, pot, currentBet: 50 };
  expect(preset(name, opts, { sb: 5, bb: 10 })).toBe(to);
});

test.each<[AdvanceChoice, price: number, toCall: number, action: string | undefined]>([
  ['fold', 0, 0, 'check'],
  ['fold', 0, 40, 'fold'],
  ['call', 40, 40, 'call'],
  ['call', 40, 80, undefined],
  ['call', 40, 0, undefined],
  ['call', 0, 0, 'check'],
  ['any', 0, 800, 'call'],
])(
  'the advance choice "%s" at a price of %i, with %i to call now, becomes %s',
  (choice, price, toCall, action) => {
    expect(advanceAction(choice, price, { canCheck: toCall === 0, toCall })).toBe(action);
  },
);

const TABLE = { minBuy: 200, maxBuy: 1000 };

test.each([
  [300, undefined, { min: 200, max: 300 }, 300],
  [5000, undefined, { min: 200, max: 1000 }, 500],
  [150, undefined, { min: 200, max: 150 }, 150],
  [5000, 700, { min: 1, max: 300 }, 300],
])('with %s credits and %s chips, the player may buy %o', (credit, held, range, first) => {
  expect(buyRange(TABLE, credit, held)).toEqual(range);
  expect(firstBuy(range, undefined, credit)).toBe(first);
});

test.each([
  [99_999, '99.999'],
  [100_000, '100K'],
  [1_250_000, '1,3M'],
  [2_000_000, '2M'],
])('formats %i chips as %s on a narrow name plate', (chips, text) => {
  expect(shortAmount(chips)).toBe(text);
});

test('the viewer has the first spot, and the others follow in the order of play', () => {
  const spotIndex = (seat: number, you: number, seats: number) =>
    OVAL.spots.indexOf(layoutOf(OVAL, seat, { you, seats: Array(seats).fill(null) }));
  expect([3, 4, 2].map(seat => spotIndex(seat, 3, 6))).toEqual([0, 1, 5]);
  expect([0, 1, 2, 3, 4, 5, 6].map(seat => spotIndex(seat, -1, 7))).toEqual([0, 1, 2, 6, 7, 4, 5]);
});
