import { type CardIndex, rank, suit } from '../../base/cards.ts';
import type { Rnd } from '../../base/chance.ts';

export interface Septica {
  n: number;
  /** Cards left to draw; the next one is at the end of the list. */
  deck: CardIndex[];
  hands: CardIndex[][];
  pile: CardIndex[];
  top: CardIndex;
  /** The suit to match: that of the top card, or the one that a player named with a 7. */
  suit: number;
  /**
   * How many cards the current player must draw, unless the player answers with a two or a jack; 0
   * for none.
   */
  penalty: number;
  /**
   * Whether the previous player played an ace: the current one must play another or skip the turn.
   */
  ace: boolean;
  turn: number;
  /** The card that the current player has just drawn and may still play. */
  drawn: CardIndex | null;
  turns: number;
  ev: SepticaEvent[];
  over: { winner: number; mult: 1; reason: string } | null;
  /** Random source for reshuffling the pile when the deck runs out. */
  rnd: Rnd;
}

interface Put {
  seat: number;
  card: CardIndex;
  suit: number;
  penalty: number;
  ace: boolean;
  left: number;
}

export type SepticaEvent =
  | { t: 'deal'; top: CardIndex }
  | ({ t: 'play' } & Put)
  | { t: 'draw' | 'pass' | 'skip'; seat: number }
  | { t: 'penalty'; seat: number; n: number }
  | { t: 'reshuffle' };

export type SepticaAction =
  | { type: 'play'; card: CardIndex; suit?: number }
  | { type: 'draw' }
  | { type: 'pass' }
  | { type: 'stay' };

export const V2 = 0;
export const V7 = 5;
export const VJ = 9;
export const VA = 12;

/** Returns whether the card makes the next player draw two cards. */
export const isPlus = (card: CardIndex): boolean => rank(card) === V2 || rank(card) === VJ;
export const special = (card: CardIndex): boolean =>
  isPlus(card) || rank(card) === V7 || rank(card) === VA;

export function legal(g: Septica, card: CardIndex): boolean {
  if (g.ace) return rank(card) === VA;
  if (g.penalty > 0) return isPlus(card);
  return rank(card) === V7 || rank(card) === rank(g.top) || suit(card) === g.suit;
}

export const playable = (g: Septica): CardIndex[] =>
  g.hands[g.turn].filter(card => legal(g, card) && (g.drawn === null || card === g.drawn));
