import type { Card } from '../../cards/card.ts';
import { cardName } from '../../cards/card.ts';
import type { AnyState } from '../types.ts';

/** Another player's card in words; of whoever has left since, nothing is told. */
export function toldCard(seat: number, card: Card, { me, seats }: AnyState): string | undefined {
  const name = seats[seat]?.name;
  return seat === me || !name ? undefined : `${name} a pus ${cardName(card)}`;
}
