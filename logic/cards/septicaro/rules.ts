import { type CardText, SUITS } from '../../base/cards.ts';

/** A card from 0 to 31: the values seven to ace of spades, then hearts, diamonds, clubs. */
export type Card32 = number;

export interface SepticaRo {
  n: number;
  /** The next card drawn is the last one. */
  deck: Card32[];
  hands: Card32[][];
  table: { c: Card32; seat: number; cut: boolean }[];
  leader: number;
  turn: number;
  /** The seat that holds the hand in play. */
  taker: number;
  /** The value of the hand's first card; −1 between hands. */
  leadVal: number;
  /** In "decide" the leader chooses between another circuit and letting the hand go. */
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

/** With four seats the partners sit opposite each other. */
export const teamOf = (seat: number, seats: number): number => (seats === 4 ? seat % 2 : seat);

export const pointsIn = (cards: Card32[]): number => cards.filter(isPoint).length;
export const potPts = (g: SepticaRo): number => pointsIn(g.table.map(({ c }) => c));
