import { type CardText, RANKS, SUITS } from '../../base/cards.ts';
import { type PlayedCard, trickOrder } from '../tricks.ts';

export const order = trickOrder(RANKS, SUITS);

export interface Whist {
  n: number;
  /** Number of cards that each player gets, for each hand of the match. */
  seq: number[];
  /** Index of the current hand in `seq`; equals its length once the match has ended. */
  hand: number;
  firstDealer: number;
  k: number;
  dealer: number;
  hands: CardText[][];
  /**
   * The card turned up to set the trump suit. Empty if all cards were dealt: that hand has no
   * trumps.
   */
  trumpCard: CardText;
  trump: string;
  phase: 'bid' | 'play';
  turn: number;
  bids: (number | null)[];
  taken: number[];
  trick: PlayedCard[];
  lastTrick: { cards: PlayedCard[]; winner: number } | null;
  fresh: boolean;
  score: number[];
  /**
   * For each seat, the number of exact bids in a row, or of missed bids as a negative number. Hands
   * of one card don't count.
   */
  streak: number[];
  hist: WhistRow[];
  ev: WhistEvent[];
  result: { winners: number[]; reason: string } | null;
}

/** The result of a finished hand. Its lists are indexed by seat. */
export interface WhistRow {
  k: number;
  trump: CardText;
  dealer: number;
  bids: number[];
  taken: number[];
  /** Points won or lost in this hand, without the bonus. */
  pts: number[];
  bonus: number[];
}

export type WhistEvent =
  | { t: 'deal'; hand: number; k: number; dealer: number; trump: CardText }
  | { t: 'bid'; seat: number; n: number }
  | { t: 'play_start' }
  | { t: 'play'; seat: number; card: CardText; first: boolean }
  | { t: 'trick'; seat: number; cards: PlayedCard[] }
  | { t: 'handEnd'; hand: number; row: WhistRow };

export type WhistAction = { type: 'bid'; n: number } | { type: 'play'; card: CardText };

/** Returns the deck for this many players: eight cards for each, from the ace down. */
export const deckFor = (players: number): CardText[] => order.deck(2 * players);

const UP = [2, 3, 4, 5, 6, 7];

/**
 * Returns the number of cards per player for each hand: from 1 up to 8 and back. Hands of 1 and 8
 * cards are repeated until every player has dealt one, except in the short match.
 */
export function sequence(players: number, short = false): number[] {
  const each = (cards: number) => Array<number>(short ? 1 : players).fill(cards);
  return [...each(1), ...UP, ...each(8), ...UP.toReversed(), ...each(1)];
}

export const sum = (bids: (number | null)[]): number =>
  bids.reduce<number>((all, bid) => all + (bid ?? 0), 0);

/**
 * Returns the bid that the dealer, who bids last, may not make, because the bids would add up to
 * the number of tricks. Returns −1 if every bid is allowed.
 */
export function forbidden({ phase, bids, k }: Pick<Whist, 'phase' | 'bids' | 'k'>): number {
  if (phase !== 'bid' || bids.filter(bid => bid === null).length !== 1) return -1;
  return Math.max(-1, k - sum(bids));
}
