import { type CardText, SUITS } from '../../base/cards.ts';

export interface S66Hand {
  winner: number;
  /** Game points that the winner got for this hand. */
  gp: number;
  why: '66' | 'last';
  pts: number[];
  tricks: number[];
  closed: number;
  score: number[];
  hand: number;
}

export interface S66 {
  /** Game points of the match, by seat. */
  score: number[];
  target: number;
  dealer: number;
  hand: number;
  result: { winner: number; reason: string } | null;
  ev: S66Event[];
  lastHand: S66Hand | null;
  hands: CardText[][];
  /** The stock of cards in drawing order; the turned-up trump card comes last. */
  talon: CardText[];
  trump: string;
  /** The seat that closed the talon, or −1. */
  closed: number;
  closedAt: { tricks: number[]; pts: number[] } | null;
  table: PlayedCard[];
  lead: number;
  turn: number;
  pts: number[];
  tricks: number[];
  /** Points of announced marriages that only count once the seat has taken a trick. */
  pend: number[];
  /** Suits whose marriage (king and queen) was announced in this hand. */
  married: string[];
  mar: string[][];
  taken: CardText[][];
  lastTrick: Trick | null;
  /** Whether no player has acted since the cards were dealt. */
  fresh: boolean;
}

interface PlayedCard {
  seat: number;
  c: CardText;
}

interface Trick {
  cards: PlayedCard[];
  winner: number;
  p: number;
}

export type S66Event =
  | { t: 'deal'; hand: number; dealer: number; trump: CardText }
  | { t: 'swap'; seat: number; got: CardText }
  | { t: 'close'; seat: number }
  | { t: 'marriage'; seat: number; suit: string; p: number; counted: boolean }
  | { t: 'play'; seat: number; c: CardText }
  | ({ t: 'trick' } & Trick)
  | { t: 'draw'; first: number; n: number; left: number }
  | ({ t: 'handEnd' } & S66Hand);

export type S66Action = { type: 'play'; card: CardText } | { type: 'close' } | { type: 'swap' };

/**
 * Card points that win a hand. The win brings more game points if the opponent has fewer than
 * `HALF`.
 */
export const GOAL = 66;
export const HALF = GOAL / 2;
const RANKS = '9JQKTA';
export const VAL: Record<string, number> = { A: 11, T: 10, K: 4, Q: 3, J: 2, 9: 0 };
export const DECK: CardText[] = [...SUITS].flatMap(s => [...RANKS].map(r => r + s));

export const suit = (card: CardText): string => card[1];
export const val = (card: CardText): number => VAL[card[0]];
export const rank = (card: CardText): number => RANKS.indexOf(card[0]);

export const marriagePoints = (s: string, trump: string): number => (s === trump ? 40 : 20);

/**
 * Returns the other card of a marriage (the king for a queen and vice versa), or undefined for
 * other ranks.
 */
export const partner = (card: CardText): CardText | undefined =>
  ({ K: 'Q', Q: 'K' })[card[0]]?.concat(suit(card));

/** Returns whether the second card of a trick beats the first. */
export const beats = (answer: CardText, led: CardText, trump: string): boolean =>
  suit(answer) === suit(led) ? rank(answer) > rank(led) : suit(answer) === trump;

/**
 * Returns whether the talon is closed or used up. Players must then follow suit and take the trick
 * if they can.
 */
export const strict = (g: S66): boolean => g.closed >= 0 || g.talon.length === 0;

/** Returns the cards that the seat may play now. */
export function legal(g: S66, seat: number): CardText[] {
  const hand = g.hands[seat];
  if (g.table.length === 0 || !strict(g)) return [...hand];
  const led = g.table[0].c;
  const same = hand.filter(card => suit(card) === suit(led));
  const higher = same.filter(card => rank(card) > rank(led));
  const trumps = hand.filter(card => suit(card) === g.trump);
  return [higher, same, trumps, [...hand]].find(cards => cards.length > 0) ?? [];
}

/**
 * Returns the suits whose king and queen the seat holds and whose marriage hasn't been announced
 * yet.
 */
export const marriages = (g: S66, seat: number): string[] =>
  [...SUITS].filter(
    s =>
      !g.married.includes(s) && g.hands[seat].includes(`K${s}`) && g.hands[seat].includes(`Q${s}`),
  );

export const canClose = (g: S66, seat: number): boolean =>
  !g.result && g.table.length === 0 && g.lead === seat && g.closed < 0 && g.talon.length > 2;

/** Returns the nine of trumps, which a player may exchange for the turned-up trump card. */
export const lowestTrump = ({ trump }: S66): CardText => RANKS[0] + trump;

export const canSwap = (g: S66, seat: number): boolean =>
  canClose(g, seat) && g.hands[seat].includes(lowestTrump(g)) && g.tricks.some(won => won > 0);
