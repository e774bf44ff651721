import type { CardText } from '../base/cards.ts';

const worth = ([rank]: CardText): number =>
  rank === 'A' ? 11 : 'TJQK'.includes(rank) ? 10 : Number(rank);

/** Returns the best total of the cards. `soft`: an ace counts as 11. */
export function value(cards: readonly CardText[]): { total: number; soft: boolean } {
  let total = cards.reduce((sum, card) => sum + worth(card), 0);
  let aces = cards.filter(([rank]) => rank === 'A').length;
  for (; total > 21 && aces > 0; aces--) total -= 10;
  return { total, soft: aces > 0 };
}

/** Returns whether the cards are a blackjack. After a split, 21 with two cards isn't one. */
export const isBJ = (cards: readonly CardText[], split = false): boolean =>
  !split && cards.length === 2 && value(cards).total === 21;

export const isPair = (cards: readonly CardText[]): boolean =>
  cards.length === 2 && worth(cards[0]) === worth(cards[1]);

export type Result = 'bj' | 'win' | 'push' | 'lose';

interface Played {
  cards: readonly CardText[];
  bet: number;
  split: boolean;
}

/** Compares a hand with the dealer's. Returns the result and the payout, including the stake. */
export function judge(hand: Played, dealer: readonly CardText[]): [Result, number] {
  const mine = value(hand.cards).total;
  const house = value(dealer).total;
  const natural = isBJ(hand.cards, hand.split);
  if (mine > 21) return ['lose', 0];
  if (natural && !isBJ(dealer)) return ['bj', Math.floor(hand.bet * 2.5)];
  if (isBJ(dealer) && !natural) return ['lose', 0];
  if (house > 21 || mine > house) return ['win', hand.bet * 2];
  return mine === house ? ['push', hand.bet] : ['lose', 0];
}
