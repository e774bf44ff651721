/*
 * Checks where `place` puts the cards of a game and which card `cardAt` finds under a point. The
 * tests start from `bare` and fill in just the piles they need. They compare coordinates, so a
 * changed layout needs new numbers here.
 */
import { expect, test } from 'vitest';
import { deal, type Laid } from '../../../logic/cards/solitaire.ts';
import { cardAt, place } from './places.ts';

/**
 * An empty string gives an empty pile, because the filter drops the blank code that `split`
 * returns.
 */
const cards = (codes: string, up = true): Laid[] =>
  codes
    .split(' ')
    .filter(Boolean)
    .map(c => ({ c, up }));

/** Returns a game without cards in the stock and the columns. */
const bare = (draw: number) => ({
  ...deal(draw, Math.random),
  stock: [],
  tab: Array.from({ length: 7 }, (): Laid[] => []),
});

test.each([
  ['a lone turned card lies at its place', 3, '2c', [539]],
  ['two lie side by side', 3, '2c 3c', [539, 579]],
  ['of many, the last three do', 3, '2c 3c 4c 5c', [539, 539, 579, 619]],
  ['one at a time, they lie on each other', 1, '2c 3c', [539, 539]],
])('%s', (_, draw, waste, x) => {
  const places = place({ ...bare(draw), waste: cards(waste) });
  expect(waste.split(' ').map(card => places.get(card)?.x)).toEqual(x);
});

test('a long column leaves each card the room of a small rank, and a short one more', () => {
  // Three cards face down and eleven face up, against a column of two that keeps the full spacing
  // of 46.
  const long = cards('2c 3c 4c', false).concat(cards('Kh Qs Jh Tc 9h 8s 7h 6c 5h 4s 3h'));
  const places = place({ ...bare(1), tab: [long, cards('Ks Qh'), [], [], [], [], []] });
  expect(places.get('Qs')!.y - places.get('Kh')!.y).toBeGreaterThanOrEqual(22);
  expect(places.get('Kh')?.free).toBeLessThan(30);
  expect(places.get('Ks')?.free).toBe(46);
});

test('a press meets the card that belongs there', () => {
  const places = place({ ...bare(1), tab: [cards('Ks Qh'), [], [], [], [], [], []] });
  // The king's free strip is 46 high, so a point 30 lower already meets the queen.
  expect(cardAt(places, { x: 300, y: 530 })).toBe('Ks');
  expect(cardAt(places, { x: 300, y: 560 })).toBe('Qh');
  expect(cardAt(places, { x: 500, y: 560 })).toBeUndefined();
});
