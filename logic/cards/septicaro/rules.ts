import { type CardText, SUITS } from '../../base/cards.ts';

/**
 * A card of the 32-card deck as a number: seven to ace of spades are 0 to 7, then come hearts,
 * diamonds and clubs.
 */
export type Card32 = number;

export interface SepticaRo {
  n: number;
  /** Cards left to draw; the next one is at the end of the list. */
  deck: Card32[];
  hands: Card32[][];
  table: { c: Card32; seat: number; cut: boolean }[];
  leader: number;
  turn: number;
  /** The seat that wins the current trick as it stands. */
  taker: number;
  /** Value of the first card of the current trick; −1 between tricks. */
  leadVal: number;
  /**
   * In "decide", the leader either continues the trick with another card or leaves it to the
   * opponents.
   */
  phase: 'play' | 'decide';
  won: Card32[][];
  last: { seat: number; cards: CardText[]; pts: number } | null;
  ev: SepticaRoEvent[];
  over: SepticaRoEnd | null;
}

export type SepticaRoEnd = {
  winner: number;
  winners: number[];
  mult: 1;
  reason: string;
  draw?: true;
};

export type SepticaRoEvent =
  | { t: 'deal' }
  | { t: 'play'; seat: number; card: Card32; cut: boolean; first: boolean }
  | { t: 'stop'; seat: number; auto?: true }
  | { t: 'take'; seat: number; pts: number; n: number };

export type SepticaRoAction = { type: 'play'; card: Card32 } | { type: 'stop' };

export const V7 = 0;
export const V10 = 3;
export const VA = 7;

export const suit = (card: Card32): number => Math.floor(card / 8);
export const val = (card: Card32): number => card % 8;
export const cardStr = (card: Card32): CardText => '789TJQKA'[val(card)] + SUITS[suit(card)];
export const isPoint = (card: Card32): boolean => val(card) === V10 || val(card) === VA;

export const cuts = (card: Card32, leadVal: number): boolean =>
  val(card) === V7 || val(card) === leadVal;

/** Returns the team of a seat. With four seats, partners sit opposite each other. */
export const teamOf = (seat: number, seats: number): number => (seats === 4 ? seat % 2 : seat);

export const pointsIn = (cards: Card32[]): number => cards.filter(isPoint).length;
export const potPts = (g: SepticaRo): number => pointsIn(g.table.map(({ c }) => c));
