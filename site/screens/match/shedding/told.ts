import type { Card } from '../../cards/card.ts';
import { cardName } from '../../cards/card.ts';
import type { AnyState } from '../types.ts';

/** Another player's card in words. */
export const toldCard = (seat: number, card: Card, { me, seats }: AnyState): string | undefined =>
  seat === me ? undefined : `${seats[seat]?.name} a pus ${cardName(card)}`;
