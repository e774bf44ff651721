import type { Card } from '../../cards/card.ts';
import { cardName } from '../../cards/card.ts';
import type { AnyState } from '../types.ts';

/**
 * Describes a card played by another player for screen readers. Returns undefined for the viewer's
 * own cards and for players who have left.
 */
export function playedCardText(
  seat: number,
  card: Card,
  { me, seats }: AnyState,
): string | undefined {
  const name = seats[seat]?.name;
  return seat === me || !name ? undefined : `${name} a pus ${cardName(card)}`;
}
