import { type CardIndex, rank, suit } from '../base/cards.ts';

/** Index of the joker, which some video poker machines add to the 52 cards. */
export const JOKER = 52;
export const TEN = 8;
export const ACE = 12;
export const SUITS = [0, 1, 2, 3];

export const isRedCard = (card: CardIndex): boolean => suit(card) === 1 || suit(card) === 2;

/**
 * The ranks of the ten possible straights, lowest first. The ace also counts as the lowest card.
 */
export const STRAIGHTS: number[][] = [
  [ACE, 0, 1, 2, 3],
  ...Array.from({ length: 9 }, (_, low) => [low, low + 1, low + 2, low + 3, low + 4]),
];
export const ROYAL: number[][] = STRAIGHTS.slice(-1);

const longest = (runs: CardIndex[][]): CardIndex[] =>
  runs.reduce((best, run) => (run.length > best.length ? run : best), []);

/** Returns the largest group of cards that fit into one straight, without duplicate ranks. */
export const longestRun = (cards: CardIndex[], straights = STRAIGHTS): CardIndex[] =>
  longest(
    straights.map(ranks =>
      cards.filter(
        (card, index) =>
          ranks.includes(rank(card)) &&
          cards.findIndex(other => rank(other) === rank(card)) === index,
      ),
    ),
  );

/** Returns the largest group of cards that fit into one straight and have the same suit. */
export const suitedRun = (cards: CardIndex[], straights = STRAIGHTS): CardIndex[] =>
  longest(SUITS.map(each => longestRun(ofSuit(cards, each), straights)));

export const ofSuit = (cards: CardIndex[], wanted: number): CardIndex[] =>
  cards.filter(card => suit(card) === wanted);

/** Returns the number of cards of each rank. */
export function countRanks(cards: CardIndex[]): number[] {
  const counts = new Array<number>(13).fill(0);
  for (const card of cards) counts[rank(card)]++;
  return counts;
}
