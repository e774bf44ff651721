import { lowestBy, playable, suit } from '../tricks.ts';
import { type Filcai, type HungarianCard, order, pts, team, trickPoints } from './rules.ts';

export function botCard(g: Filcai, seat: number): HungarianCard {
  const { trick, trump } = g;
  const cards = playable(g, seat);
  const isTrump = (card: HungarianCard) => suit(card) === trump;
  const others = cards.filter(card => !isTrump(card));
  const cheapest = () =>
    lowestBy(cards, card => Number(isTrump(card)) * 1000 + pts(card) * 10 + order.strength(card));
  /** Returns the card worth the most points; among equals, the weakest. */
  const richest = (from: HungarianCard[]) =>
    lowestBy(from, card => order.strength(card) - pts(card) * 10);

  if (trick.length === 0) {
    const ace = others.find(card => card[0] === 'A');
    const trumpAce = `A${trump}`;
    const strong = cards.length - others.length >= 4 && cards.includes(trumpAce);
    return ace ?? (strong ? trumpAce : cheapest());
  }

  const top = order.best(trick, trump);
  const last = trick.length === g.n - 1;
  if (team(top.seat) === team(seat)) {
    const safe = last || isTrump(top.c) || top.c[0] === 'A';
    return safe ? richest(others.length > 0 ? others : cards) : cheapest();
  }

  const winning = cards.filter(card => order.beats(card, top.c, trump));
  if (winning.length === 0) return cheapest();
  const plain = winning.filter(card => !isTrump(card));
  if (last && plain.length > 0) return richest(plain);
  const card = lowestBy(winning, each => Number(isTrump(each)) * 100 + order.strength(each));
  // With only trumps in hand, don't spend a high trump on a trick that has no points and that a
  // later player may still win.
  const wasted =
    isTrump(card) &&
    'KTA'.includes(card[0]) &&
    trickPoints(trick) === 0 &&
    !last &&
    cards.length === g.hands[seat].length;
  return wasted ? cheapest() : card;
}
