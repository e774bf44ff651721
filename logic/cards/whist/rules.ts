import { type CardText, RANKS, SUITS } from '../../base/cards.ts';
import { type Laid, trickOrder } from '../tricks.ts';

export const order = trickOrder(RANKS, SUITS);

export interface Whist {
  n: number;
  /** How many cards each player gets, hand by hand. */
  seq: number[];
  /** The hand in play; the length of `seq` once the match has ended. */
  hand: number;
  firstDealer: number;
  k: number;
  dealer: number;
  hands: CardText[][];
  /** The turned card; empty when all cards are dealt. */
  trumpCard: CardText;
  trump: string;
  phase: 'bid' | 'play';
  turn: number;
  bids: (number | null)[];
  taken: number[];
  trick: Laid[];
  lastTrick: { cards: Laid[]; winner: number } | null;
  fresh: boolean;
  score: number[];
  /** Exact bids in a row; below zero, misses in a row. */
  streak: number[];
  hist: WhistRow[];
  ev: WhistEvent[];
  result: { winners: number[]; reason: string } | null;
}

/** A finished hand, its lists by seat. */
export interface WhistRow {
  k: number;
  trump: CardText;
  dealer: number;
  bids: number[];
  taken: number[];
  /** Without the bonus. */
  pts: number[];
  bonus: number[];
}

export type WhistEvent =
  | { t: 'deal'; hand: number; k: number; dealer: number; trump: CardText }
  | { t: 'bid'; seat: number; n: number }
  | { t: 'play_start' }
  | { t: 'play'; seat: number; card: CardText; first: boolean }
  | { t: 'trick'; seat: number; cards: Laid[] }
  | { t: 'handEnd'; hand: number; row: WhistRow };

export type WhistAction = { type: 'bid'; n: number } | { type: 'play'; card: CardText };

/** Eight cards for each player, the highest there are. */
export const deckFor = (players: number): CardText[] => order.deck(2 * players);

const UP = [2, 3, 4, 5, 6, 7];

/** Everybody deals once with one card and once with eight; the short form has each size once. */
export function sequence(players: number, short = false): number[] {
  const each = (cards: number) => Array<number>(short ? 1 : players).fill(cards);
  return [...each(1), ...UP, ...each(8), ...UP.toReversed(), ...each(1)];
}

export const sum = (bids: (number | null)[]): number =>
  bids.reduce<number>((all, bid) => all + (bid ?? 0), 0);

/** The dealer, who bids last, must not let everybody be right; −1 when any bid is free. */
export function forbidden({ phase, bids, k }: Pick<Whist, 'phase' | 'bids' | 'k'>): number {
  if (phase !== 'bid' || bids.filter(bid => bid === null).length !== 1) return -1;
  return Math.max(-1, k - sum(bids));
}
