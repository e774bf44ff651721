import { expect, test } from 'vitest';
import { deal, type PileCard } from '../../../logic/cards/solitaire.ts';
import { cardAt, cardPositions } from './card-positions.ts';

const cards = (codes: string, up = true): PileCard[] =>
  codes
    .split(' ')
    .filter(Boolean)
    .map(c => ({ c, up }));

/** Returns a game without cards in the stock and the columns. */
const bare = (draw: number) => ({
  ...deal(draw, Math.random),
  stock: [],
  tab: Array.from({ length: 7 }, (): PileCard[] => []),
});

test.each([
  ['a single turned card lies at the place of the waste pile', 3, '2c', [539]],
  ['two turned cards lie side by side', 3, '2c 3c', [539, 579]],
  ['of many turned cards, the last three lie side by side', 3, '2c 3c 4c 5c', [539, 539, 579, 619]],
  ['cards turned one at a time lie on top of each other', 1, '2c 3c', [539, 539]],
])('solitaire: %s', (_, draw, waste, x) => {
  const positions = cardPositions({ ...bare(draw), waste: cards(waste) });
  expect(waste.split(' ').map(card => positions.get(card)?.x)).toEqual(x);
});

test('solitaire: cards of a long column lie closer together, but their ranks stay visible', () => {
  const long = cards('2c 3c 4c', false).concat(cards('Kh Qs Jh Tc 9h 8s 7h 6c 5h 4s 3h'));
  const positions = cardPositions({ ...bare(1), tab: [long, cards('Ks Qh'), [], [], [], [], []] });
  expect(positions.get('Qs')!.y - positions.get('Kh')!.y).toBeGreaterThanOrEqual(22);
  expect(positions.get('Kh')?.free).toBeLessThan(30);
  expect(positions.get('Ks')?.free).toBe(46);
});

test('solitaire: a press selects the uppermost card at that point', () => {
  const positions = cardPositions({ ...bare(1), tab: [cards('Ks Qh'), [], [], [], [], [], []] });
  expect(cardAt(positions, { x: 300, y: 530 })).toBe('Ks');
  expect(cardAt(positions, { x: 300, y: 560 })).toBe('Qh');
  expect(cardAt(positions, { x: 500, y: 560 })).toBeUndefined();
});
