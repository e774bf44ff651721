import { rank, suit } from '../base/cards.ts';

/**
 * A card is a number: 0 to 51 are the ranks two to ace of spades, then hearts, diamonds and
 * clubs; 52 is the Joker.
 */
export const JOKER = 52;
export const TEN = 8;
export const ACE = 12;
export const SUITS = [0, 1, 2, 3];

export { rank, suit };
export const isRedCard = (card: number): boolean => suit(card) === 1 || suit(card) === 2;

/** Ranks of the ten straights, lowest first: the ace also stands before the two. */
export const STRAIGHTS: number[][] = [
  [ACE, 0, 1, 2, 3],
  ...Array.from({ length: 9 }, (_, low) => [low, low + 1, low + 2, low + 3, low + 4]),
];
