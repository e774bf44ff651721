import { expect, test } from 'vitest';
import { playedPile } from './pile.ts';
import type { SepticaView } from './types.ts';

test('septica: below the top card, shows only cards that are still in the pile', () => {
  const host = document.createElement('div');
  const show = playedPile(host);
  const put = (topId: number, pileN: number) => {
    show({ top: `${topId}`, topId, pileN } as unknown as SepticaView);
    return host.querySelectorAll('.card').length;
  };
  expect([put(1, 1), put(2, 2), put(3, 3)]).toEqual([1, 2, 3]);
  // The pile now has only one card: it was shuffled into the stock, or a new match began while the
  // connection was lost.
  expect([put(30, 1), put(31, 2)]).toEqual([1, 2]);
});
