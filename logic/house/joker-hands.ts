import { rank, suit } from '../base/cards.ts';
import { eval5 } from '../poker/rating.ts';
import { ACE, JOKER, STRAIGHTS, SUITS, TEN } from './cards.ts';

// The hands of the two video poker machines with a joker, from lowest to highest.

export const HANDS = [
  { id: 'twopair', name: 'Două perechi' },
  { id: 'three', name: 'Trei de un fel' },
  { id: 'straight', name: 'Chintă' },
  { id: 'flush', name: 'Culoare' },
  { id: 'full', name: 'Full House' },
  { id: 'four', name: 'Careu' },
  { id: 'sflush', name: 'Chintă de culoare' },
  { id: 'five', name: 'Cinci de un fel' },
  { id: 'royal', name: 'Chintă roială' },
];

const [TWO_PAIR, THREE, STRAIGHT, FLUSH, FULL, FOUR, STRAIGHT_FLUSH, FIVE, ROYAL] = HANDS.keys();
const NOTHING = -1;
/** For each hand category that `eval5` returns, the corresponding hand of these machines. */
const VALUES = [NOTHING, NOTHING, TWO_PAIR, THREE, STRAIGHT, FLUSH, FULL, FOUR, STRAIGHT_FLUSH];

/**
 * Returns the value of five cards without a joker. The same card may occur twice, because a joker
 * can stand for a card that is already in the hand.
 */
export function evalNatural(hand: number[]): number {
  if (hand.every(card => rank(card) === rank(hand[0]))) return FIVE;
  const { cat, ks } = eval5(hand);
  const value = VALUES[cat];
  return value === STRAIGHT_FLUSH && ks[0] === ACE ? ROYAL : value;
}

/**
 * Returns the value of a hand. A joker counts as the card that gives the best hand, even one that
 * the hand already contains.
 */
export function evaluate(hand: number[]): number {
  const joker = hand.indexOf(JOKER);
  if (joker < 0) return evalNatural(hand);
  const tried = [...hand];
  let best = NOTHING;
  for (let card = 0; card < JOKER && best < ROYAL; card++) {
    tried[joker] = card;
    best = Math.max(best, evalNatural(tried));
  }
  return best;
}

/**
 * Returns a test for cards whose rank occurs at least twice in the hand, not counting the joker.
 */
const paired = (hand: number[]) => (card: number) =>
  card !== JOKER && hand.filter(other => other !== JOKER && rank(other) === rank(card)).length > 1;

/** Marks the cards that form the winning hand. */
export function winMask(hand: number[], value: number): boolean[] {
  if (value === NOTHING) return hand.map(() => false);
  if (![TWO_PAIR, THREE, FOUR].includes(value)) return hand.map(() => true);
  const makes = paired(hand);
  return hand.map(card => card === JOKER || makes(card));
}

/** Marks the cards that the player is advised to hold. */
export function suggestHold(hand: number[]): boolean[] {
  const value = evaluate(hand);
  if (value !== NOTHING) return winMask(hand, value);

  const natural = hand.filter(card => card !== JOKER);
  const jokers = hand.length - natural.length;
  let keep: number[] = [];
  for (const cards of holdCandidates(natural, jokers)) {
    if (!cards) continue;
    keep = cards;
    break;
  }
  return hand.map(card => card === JOKER || keep.includes(card));
}

/**
 * Yields the groups of cards that are worth holding in a hand that doesn't pay, the best chance
 * first. For each group that the hand doesn't contain, yields undefined.
 */
function* holdCandidates(natural: number[], jokers: number): Generator<number[] | undefined> {
  const fourOf = (cards: number[]) => (cards.length + jokers >= 4 ? cards : undefined);
  const ofSuit = SUITS.map(s => natural.filter(card => suit(card) === s));

  for (const cards of ofSuit)
    for (const ranks of STRAIGHTS) yield fourOf(cards.filter(card => ranks.includes(rank(card))));

  const pair = natural.filter(paired(natural));
  yield pair.length > 0 ? pair : undefined;

  for (const cards of ofSuit) yield fourOf(cards);

  for (const ranks of STRAIGHTS)
    yield fourOf(ranks.flatMap(r => natural.find(card => rank(card) === r) ?? []));

  for (const cards of ofSuit) {
    const high = cards.filter(card => rank(card) >= TEN);
    yield high.length >= 3 ? high : undefined;
  }
}
