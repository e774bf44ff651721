import { type CardIndex, rank, suit } from '../../base/cards.ts';
import { isPlus, playable, type Septica, type SepticaAction, V7, VA } from './rules.ts';

export function botMove(g: Septica, seat: number): SepticaAction {
  const hand = g.hands[seat];
  const next = g.hands[(seat + 1) % g.n].length;
  const [first, ...others] = playable(g);
  if (first === undefined) {
    return { type: g.ace ? 'stay' : g.drawn === null ? 'draw' : 'pass' };
  }
  const worth = (card: CardIndex) => {
    const kin = hand.filter(other => other !== card && suit(other) === suit(card)).length;
    return specialCardValue(card, hand.length, next) + 3 * kin + rank(card) / 13;
  };
  const card = others.reduce((best, other) => (worth(other) > worth(best) ? other : best), first);
  return rank(card) === V7
    ? { type: 'play', card, suit: longestSuit(hand) }
    : { type: 'play', card };
}

/**
 * Rates the effect of playing a special card now. Twos, jacks and aces are worth most when the next
 * player has few cards, sevens when the computer itself has few cards left.
 */
function specialCardValue(card: CardIndex, held: number, next: number): number {
  if (rank(card) === V7) return held <= 2 ? 10 : -30;
  if (isPlus(card)) return next <= 3 ? 25 : 4;
  if (rank(card) === VA) return next <= 2 ? 20 : 3;
  return 0;
}

function longestSuit(hand: CardIndex[]): number {
  const count = [0, 0, 0, 0];
  for (const card of hand) if (rank(card) !== V7) count[suit(card)]++;
  return count.indexOf(Math.max(...count));
}
