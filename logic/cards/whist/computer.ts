/*
 * Chooses bids and cards for computer players. `estimate` adds up a chance for each card of the
 * hand, and `botBid` rounds the sum and steps aside if that bid is forbidden. `botCard` then
 * compares the bid with the tricks taken so far: it tries to win while tricks are missing and to
 * lose once there are enough.
 */
import { type CardText, RANKS } from '../../base/cards.ts';
import { lowestBy, playable, suit } from '../tricks.ts';
import { forbidden, order, type Whist } from './rules.ts';

/**
 * Estimated chances that a trump (or, in `OTHERS`, a card of another suit) takes a trick, from the
 * ace down.
 */
const TRUMPS = [0.97, 0.85, 0.65, 0.5, 0.38, 0.3, 0.25, 0.2];
const OTHERS = [0.85, 0.5, 0.25, 0.1];
const KING = 1;

const belowAce = (card: CardText): number => RANKS.length - 1 - order.strength(card);

/** Estimates how many tricks the seat's hand will take. */
export function estimate({ hands, trump, k, n }: Whist, seat: number): number {
  const hand = hands[seat];
  const held = (s: string) => hand.filter(card => suit(card) === s).length;
  const worth = (card: CardText) => {
    const rank = belowAce(card);
    if (suit(card) === trump) return TRUMPS[rank] ?? 0.2;
    const length = held(suit(card));
    // If the hand has many cards of one suit, an opponent soon runs out of that suit and can play a
    // trump.
    const long = trump && length > 3 ? 0.6 : 1;
    const alone = rank === KING && length === 1 ? 0.5 : 1;
    return (OTHERS[rank] ?? 0.03) * long * alone;
  };
  const opponentFactor = k <= 2 || n <= 3 ? 1 : n === 4 ? 0.95 : 0.88;
  // Each trump beyond the second adds 0.3, so five trumps add 0.9.
  const spare = trump ? Math.max(0, held(trump) - 2) * 0.3 : 0;
  const tricks = hand.reduce((all, card) => all + worth(card), 0) * opponentFactor + spare;
  return Math.min(k, tricks);
}

export function botBid(g: Whist, seat: number): number {
  const tricks = estimate(g, seat);
  const bid = Math.round(tricks);
  const not = forbidden(g);
  if (bid !== not) return bid;
  // Moves to the neighbour on the side of the estimate, but stays within 0 and `k`: a forbidden 0
  // always becomes 1, and a forbidden `k` becomes `k` - 1.
  return tricks >= not && not < g.k ? not + 1 : not - 1;
}

export function botCard(g: Whist, seat: number): CardText {
  const { trick, trump, n } = g;
  const cards = playable(g, seat);
  const need = (g.bids[seat] ?? 0) - g.taken[seat];
  const isTrump = (card: CardText) => suit(card) === trump;
  const trumps = cards.filter(isTrump);
  const others = cards.filter(card => !isTrump(card));
  const lowest = (from: CardText[]) => lowestBy(from, order.strength);
  const highest = (from: CardText[]) => lowestBy(from, card => -order.strength(card));

  if (trick.length === 0) {
    if (need <= 0) return lowest(others.length > 0 ? others : cards);
    const ace = others.find(card => card[0] === 'A');
    return ace ?? highest(need >= 2 && trumps.length >= 2 ? trumps : cards);
  }

  const top = order.best(trick, trump).c;
  const wins = (card: CardText) => order.beats(card, top, trump);
  const winning = cards.filter(wins);
  // Gets rid of the highest card that still loses. If every card would win, the lowest goes.
  if (need <= 0) {
    const losing = cards.filter(card => !wins(card));
    return losing.length > 0 ? highest(losing) : lowest(cards);
  }
  if (winning.length === 0) return lowest(cards);
  if (trick.length === n - 1) {
    // Rank counts double, so being a trump only decides between equal ranks, where the plain card
    // is played.
    return lowestBy(winning, card => 2 * order.strength(card) + Number(isTrump(card)));
  }
  const plain = winning.filter(card => !isTrump(card));
  return highest(plain.length > 0 ? plain : winning);
}
