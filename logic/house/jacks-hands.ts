import { type CardIndex, rank } from '../base/cards.ts';
import { eval5 } from '../poker/rating.ts';
import { ACE, countRanks, ofSuit, ROYAL, SUITS, suitedRun } from './cards.ts';

// The hands of the video poker machine that pays from a pair of jacks upwards, lowest first.

export const HANDS = [
  { id: 'jacks', name: 'Pereche de J sau mai mare' },
  { id: 'two', name: 'Două perechi' },
  { id: 'three', name: 'Trei de un fel' },
  { id: 'straight', name: 'Chintă' },
  { id: 'flush', name: 'Culoare' },
  { id: 'full', name: 'Full House' },
  { id: 'four', name: 'Careu' },
  { id: 'sflush', name: 'Chintă de culoare' },
  { id: 'royal', name: 'Chintă roială' },
];

const [JACKS, TWO_PAIR, THREE, STRAIGHT, FLUSH, FULL, FOUR, STRAIGHT_FLUSH, ROYAL_FLUSH] =
  HANDS.keys();
const NOTHING = -1;
const JACK = 9;
/** For each hand category that `eval5` returns, the corresponding hand of this machine. */
const VALUES = [NOTHING, JACKS, TWO_PAIR, THREE, STRAIGHT, FLUSH, FULL, FOUR, STRAIGHT_FLUSH];

export function evaluate(hand: CardIndex[]): number {
  const { cat, ks } = eval5(hand);
  const [top] = ks;
  const value = VALUES[cat];
  if (value === JACKS && top < JACK) return NOTHING;
  return value === STRAIGHT_FLUSH && top === ACE ? ROYAL_FLUSH : value;
}

const paired = (hand: CardIndex[]): CardIndex[] => {
  const counts = countRanks(hand);
  return hand.filter(card => counts[rank(card)] > 1);
};

/** Marks the cards that form the winning hand. */
export function winMask(hand: CardIndex[], value: number): boolean[] {
  const made = value === NOTHING ? [] : keepsAll(value) ? hand : paired(hand);
  return hand.map(card => made.includes(card));
}

const keepsAll = (value: number): boolean => value >= STRAIGHT && value !== FOUR;

/** Marks the cards that the player is advised to hold. */
export function suggestHold(hand: CardIndex[]): boolean[] {
  const value = evaluate(hand);
  const keep = keepsAll(value) ? hand : bestChance(hand, value);
  return hand.map(card => keep.includes(card));
}

function bestChance(hand: CardIndex[], value: number): CardIndex[] {
  const pair = paired(hand);
  if (value === FOUR) return pair;
  const royal = suitedRun(hand, ROYAL);
  if (royal.length === 4) return royal;
  if (value >= JACKS) return pair;
  const run = suitedRun(hand);
  if (run.length === 4) return run;
  if (pair.length > 0) return pair;
  const flush = SUITS.map(each => ofSuit(hand, each)).find(each => each.length === 4);
  if (flush) return flush;
  if (royal.length === 3) return royal;
  const row = fourInARow(hand);
  if (row) return row;
  const high = highCards(hand);
  if (high.length > 0) return high;
  return run.length === 3 ? run : [];
}

/** Returns four cards in sequence that a card at either end would complete to a straight. */
function fourInARow(hand: CardIndex[]): CardIndex[] | undefined {
  for (let low = 0; low + 3 < ACE; low++) {
    const row = hand.filter(card => rank(card) >= low && rank(card) <= low + 3);
    if (row.length === 4) return row;
  }
}

/** Returns at most two cards from jack to ace: of one suit if possible, the lowest first. */
function highCards(hand: CardIndex[]): CardIndex[] {
  const high = hand.filter(card => rank(card) >= JACK).sort((a, b) => rank(a) - rank(b));
  const suited = SUITS.map(each => ofSuit(high, each)).find(each => each.length >= 2);
  return (suited ?? high).slice(0, 2);
}
