import { type CardIndex, rank, suit } from '../base/cards.ts';
import { ACE, countRanks, longestRun, ofSuit, ROYAL, SUITS, suitedRun, TEN } from './cards.ts';

// The hands of the video poker machine with wild twos, from lowest to highest.

export const HANDS = [
  { id: 'three', name: 'Trei de un fel' },
  { id: 'straight', name: 'Chintă' },
  { id: 'flush', name: 'Culoare' },
  { id: 'full', name: 'Full House' },
  { id: 'four', name: 'Careu' },
  { id: 'sflush', name: 'Chintă de culoare' },
  { id: 'five', name: 'Cinci de un fel' },
  { id: 'wroyal', name: 'Chintă roială cu doiari' },
  { id: 'deuces', name: 'Patru de 2' },
  { id: 'nroyal', name: 'Chintă roială naturală' },
];

const [THREE, STRAIGHT, FLUSH, FULL, FOUR, STRAIGHT_FLUSH, FIVE, WILD_ROYAL, DEUCES, ROYAL_FLUSH] =
  HANDS.keys();
const NOTHING = -1;
const SEVEN = 5;

export const isDeuce = (card: CardIndex): boolean => rank(card) === 0;

const withoutDeuces = (hand: CardIndex[]): CardIndex[] => hand.filter(card => !isDeuce(card));

/** Returns whether wild twos can complete these ranks to a straight. */
function fitsStraight(ranks: number[]): boolean {
  if (new Set(ranks).size < ranks.length) return false;
  const span = (of: number[]) => Math.max(...of) - Math.min(...of);
  return span(ranks) <= 4 || span(ranks.map(r => (r === ACE ? -1 : r))) <= 4;
}

export function evaluate(hand: CardIndex[]): number {
  const cards = withoutDeuces(hand);
  const wild = hand.length - cards.length;
  if (wild === 4) return DEUCES;

  const [most, second] = countRanks(cards).sort((a, b) => b - a);
  const flush = cards.every(card => suit(card) === suit(cards[0]));
  const straight = fitsStraight(cards.map(rank));
  const royal = flush && straight && cards.every(card => rank(card) >= TEN);

  if (royal) return wild > 0 ? WILD_ROYAL : ROYAL_FLUSH;
  if (most + wild >= 5) return FIVE;
  if (flush && straight) return STRAIGHT_FLUSH;
  if (most + wild >= 4) return FOUR;
  if (most + wild === 3 && second === 2) return FULL;
  if (flush) return FLUSH;
  if (straight) return STRAIGHT;
  return most + wild >= 3 ? THREE : NOTHING;
}

/** Returns the cards of the most frequent rank; if several are equally frequent, of the highest. */
function group(cards: CardIndex[]): CardIndex[] {
  const counts = countRanks(cards);
  const most = counts.lastIndexOf(Math.max(...counts));
  return cards.filter(card => rank(card) === most);
}

/** Marks the cards that form the winning hand. */
export function winMask(hand: CardIndex[], value: number): boolean[] {
  if (value === NOTHING) return hand.map(() => false);
  if (value !== THREE && value !== FOUR) return hand.map(() => true);
  const made = group(withoutDeuces(hand));
  return hand.map(card => isDeuce(card) || made.includes(card));
}

/** Marks the cards that the player is advised to hold. */
export function suggestHold(hand: CardIndex[]): boolean[] {
  const value = evaluate(hand);
  const cards = withoutDeuces(hand);
  const wild = hand.length - cards.length;
  // With three twos, hold only them and draw two cards, unless the hand is five of a kind or
  // better.
  if (value >= (wild === 3 ? FIVE : FULL)) return winMask(hand, value);
  const keep = [holdWithoutDeuce, holdWithOneDeuce, holdWithTwoDeuces, () => []][wild](
    cards,
    value,
  );
  return hand.map(card => isDeuce(card) || keep.includes(card));
}

function holdWithTwoDeuces(cards: CardIndex[]): CardIndex[] {
  const royal = suitedRun(cards, ROYAL);
  if (royal.length >= 2) return royal;
  const run = suitedRun(cards);
  return run.length === 2 && run.some(card => rank(card) >= SEVEN) ? run : [];
}

function holdWithOneDeuce(cards: CardIndex[], value: number): CardIndex[] {
  const royal = suitedRun(cards, ROYAL);
  if (royal.length >= 3) return royal;
  if (value >= STRAIGHT) return cards;
  if (value === THREE) return group(cards);
  const run = suitedRun(cards);
  if (run.length >= 3) return run;
  return royal.length >= 2 ? royal : [];
}

function holdWithoutDeuce(cards: CardIndex[], value: number): CardIndex[] {
  const royal = suitedRun(cards, ROYAL);
  if (royal.length === 4) return royal;
  if (value >= STRAIGHT) return cards;
  if (value === THREE) return group(cards);
  const run = suitedRun(cards);
  if (run.length === 4) return run;
  // Two pairs don't pay, so hold only one of them.
  const pair = countRanks(cards).indexOf(2);
  if (pair >= 0) return cards.filter(card => rank(card) === pair);
  const flush = SUITS.map(each => ofSuit(cards, each)).find(each => each.length === 4);
  if (flush) return flush;
  const open = longestRun(cards);
  if (open.length === 4) return open;
  return royal.length === 3 ? royal : [];
}
