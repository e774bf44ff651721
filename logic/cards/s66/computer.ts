/*
 * Chooses an action for a seat from its hand, the table and the cards already taken, without
 * changing the state. `botMove` answers a card on the table; otherwise it tries an exchange,
 * closing, a marriage and, under the strict rules, a sure winner, before it falls back to a low
 * lead. Exchange and closing keep the turn, so it has to be asked again for the card.
 */
import type { CardText } from '../../base/cards.ts';
import {
  beats,
  canClose,
  canSwap,
  GOAL,
  legal,
  marriagePoints,
  marriages,
  partner,
  rank,
  type S66,
  type S66Action,
  strict,
  suit,
  val,
} from './rules.ts';

/**
 * Sorting with this is harmless to the state, because `legal` returns a new array and not the hand
 * itself.
 */
const cheapFirst = (a: CardText, b: CardText): number => val(a) - val(b) || rank(a) - rank(b);
const play = (card: CardText): S66Action => ({ type: 'play', card });

/** Returns the action for a player whose time has run out: the cheapest legal card. */
export const timeoutMove = (g: S66, seat: number): S66Action =>
  play(legal(g, seat).sort(cheapFirst)[0]);

export function botMove(g: S66, seat: number): S66Action {
  if (g.table.length > 0) return play(answer(g, seat, g.table[0].c));
  if (canSwap(g, seat)) return { type: 'swap' };
  if (worthClosing(g, seat)) return { type: 'close' };
  const pairs = marriages(g, seat);
  if (pairs.length > 0) return play(`Q${pairs.includes(g.trump) ? g.trump : pairs[0]}`);
  return play((strict(g) ? sureCard(g, seat) : undefined) ?? lowLead(g, seat));
}

function worthClosing(g: S66, seat: number): boolean {
  const trumps = g.hands[seat].filter(card => suit(card) === g.trump);
  if (!canClose(g, seat) || g.tricks[seat] === 0 || trumps.length < 3) return false;
  const pairs = marriages(g, seat).reduce((sum, s) => sum + marriagePoints(s, g.trump), 0);
  // Counts each ace or ten of trumps as 11 points. With 11 points so far, a trump marriage and the
  // ace of trumps, the sum is 11 + 40 + 11 = 62, which is just enough.
  return g.pts[seat] + pairs + 11 * trumps.filter(card => val(card) >= 10).length >= GOAL - 4;
}

/**
 * Returns a card that no higher card of its suit can beat: an ace, or a ten whose ace is in the
 * same hand or already played.
 */
function sureCard(g: S66, seat: number): CardText | undefined {
  const seen = [...g.hands[seat], ...g.taken.flat()];
  return legal(g, seat)
    .filter(card => card[0] === 'A' || (card[0] === 'T' && seen.includes(`A${suit(card)}`)))
    .sort((a, b) => trumpsLast(g, a, b) || val(b) - val(a))[0];
}

const trumpsLast = (g: S66, a: CardText, b: CardText): number =>
  Number(suit(a) === g.trump) - Number(suit(b) === g.trump);

function lowLead(g: S66, seat: number): CardText {
  // Gives 1 to a king or queen whose partner is also in the hand, so that pairs are led only after
  // other cards of the same trump group.
  const half = (card: CardText) => Number(g.hands[seat].includes(partner(card) ?? ''));
  return legal(g, seat).sort(
    (a, b) => trumpsLast(g, a, b) || half(a) - half(b) || cheapFirst(a, b),
  )[0];
}

function answer(g: S66, seat: number, led: CardText): CardText {
  const cards = legal(g, seat).sort(cheapFirst);
  const winning = cards.filter(card => beats(card, led, g.trump));
  const losing = cards.filter(card => !winning.includes(card));
  const rich = val(led) >= 10;

  // The cards are sorted by value, so this is the dearest winner in the suit led, while `cut`
  // below is the cheapest trump.
  const best = winning.filter(card => suit(card) === suit(led)).at(-1);
  if (best && (val(best) >= 10 || rich)) return best;
  const [cut] = suit(led) === g.trump ? [] : winning.filter(card => suit(card) === g.trump);
  // With an open talon, a trump is spent on an ace or ten, or to reach 66: 60 points, a jack led
  // and the king of trumps make 60 + 2 + 4.
  if (cut && (rich || strict(g) || g.pts[seat] + val(led) + val(cut) >= GOAL)) return cut;
  return (strict(g) ? winning[0] : undefined) ?? losing[0] ?? winning[0];
}
