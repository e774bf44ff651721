import { type CardText, SUITS } from '../../base/cards.ts';

export interface S66Hand {
  winner: number;
  /** The game points it was worth. */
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
  /** In drawing order: the turned-up trump card comes last. */
  talon: CardText[];
  trump: string;
  /** The seat that closed the talon, or −1. */
  closed: number;
  closedAt: { tricks: number[]; pts: number[] } | null;
  table: Laid[];
  lead: number;
  turn: number;
  pts: number[];
  tricks: number[];
  /** Marriage points that wait for the seat's first trick. */
  pend: number[];
  /** The suits whose marriage was announced in this hand. */
  married: string[];
  mar: string[][];
  taken: CardText[][];
  lastTrick: Trick | null;
  /** Nobody has acted since the deal. */
  fresh: boolean;
}

interface Laid {
  seat: number;
  c: CardText;
}

interface Trick {
  cards: Laid[];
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

/** The points that win a hand; a loser with less than half of them pays double. */
export const GOAL = 66;
export const HALF = GOAL / 2;
const RANKS = '9JQKTA';
export const VAL: Record<string, number> = { A: 11, T: 10, K: 4, Q: 3, J: 2, 9: 0 };
export const DECK: CardText[] = [...SUITS].flatMap(s => [...RANKS].map(r => r + s));

export const suit = (card: CardText): string => card[1];
export const val = (card: CardText): number => VAL[card[0]];
export const rank = (card: CardText): number => RANKS.indexOf(card[0]);

export const marriagePoints = (s: string, trump: string): number => (s === trump ? 40 : 20);

/** The other half of a marriage; nothing for a card that has none. */
export const partner = (card: CardText): CardText | undefined =>
  ({ K: 'Q', Q: 'K' })[card[0]]?.concat(suit(card));

/** Whether the answer takes the trick. */
export const beats = (answer: CardText, led: CardText, trump: string): boolean =>
  suit(answer) === suit(led) ? rank(answer) > rank(led) : suit(answer) === trump;

/** The talon is closed or used up: suits must be followed and tricks taken. */
export const strict = (g: S66): boolean => g.closed >= 0 || g.talon.length === 0;

/** The cards that the seat may play now. */
export function legal(g: S66, seat: number): CardText[] {
  const hand = g.hands[seat];
  if (g.table.length === 0 || !strict(g)) return [...hand];
  const led = g.table[0].c;
  const same = hand.filter(card => suit(card) === suit(led));
  const higher = same.filter(card => rank(card) > rank(led));
  const trumps = hand.filter(card => suit(card) === g.trump);
  return [higher, same, trumps, [...hand]].find(cards => cards.length > 0) ?? [];
}

/** The suits whose marriage the seat may still announce. */
export const marriages = (g: S66, seat: number): string[] =>
  [...SUITS].filter(
    s =>
      !g.married.includes(s) && g.hands[seat].includes(`K${s}`) && g.hands[seat].includes(`Q${s}`),
  );

export const canClose = (g: S66, seat: number): boolean =>
  !g.result && g.table.length === 0 && g.lead === seat && g.closed < 0 && g.talon.length > 2;

/** It may be swapped for the turned-up trump. */
export const lowestTrump = ({ trump }: S66): CardText => RANKS[0] + trump;

export const canSwap = (g: S66, seat: number): boolean =>
  canClose(g, seat) && g.hands[seat].includes(lowestTrump(g)) && g.tricks.some(won => won > 0);
