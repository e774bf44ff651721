/** A card as a number from 0 to 51: the ranks two to ace of spades, then hearts, diamonds, clubs. */
export type CardIndex = number;
/** A card as a rank letter and a suit letter: "As", "Td". */
export type CardText = string;

export const RANKS = '23456789TJQKA';
export const SUITS = 'shdc';

export const rank = (card: CardIndex): number => card % 13;
export const suit = (card: CardIndex): number => Math.floor(card / 13);

export const cardStr = (card: CardIndex): CardText => RANKS[rank(card)] + SUITS[suit(card)];
export const cardIndex = (text: CardText): CardIndex =>
  SUITS.indexOf(text[1]) * 13 + RANKS.indexOf(text[0]);

/** Returns a full deck, unshuffled. */
export const deck = (): CardIndex[] => Array.from({ length: 52 }, (_, card) => card);
