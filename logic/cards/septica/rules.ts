import { type CardIndex, rank, suit } from '../../base/cards.ts';
import type { Rnd } from '../../base/chance.ts';

export interface Septica {
  n: number;
  /** The next card drawn is the last one. */
  deck: CardIndex[];
  hands: CardIndex[][];
  pile: CardIndex[];
  top: CardIndex;
  /** The suit in force: the top card's, or the one named with a 7. */
  suit: number;
  /** Cards that the seat on turn owes because of twos and jacks. */
  penalty: number;
  /** The seat on turn must answer an ace or sit out. */
  ace: boolean;
  turn: number;
  /** The card that was drawn this turn and may still be put. */
  drawn: CardIndex | null;
  turns: number;
  ev: SepticaEvent[];
  over: { winner: number; mult: 1; reason: string } | null;
  /** Shuffles the pile when the deck runs out. */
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

/** Whether the next seat has to draw. */
export const isPlus = (card: CardIndex): boolean => rank(card) === V2 || rank(card) === VJ;
export const special = (card: CardIndex): boolean =>
  isPlus(card) || rank(card) === V7 || rank(card) === VA;

/** Whether the card may be put now. */
export function legal(g: Septica, card: CardIndex): boolean {
  if (g.ace) return rank(card) === VA;
  if (g.penalty > 0) return isPlus(card);
  return rank(card) === V7 || rank(card) === rank(g.top) || suit(card) === g.suit;
}

/** The cards that the seat on turn may put. */
export const playable = (g: Septica): CardIndex[] =>
  g.hands[g.turn].filter(card => legal(g, card) && (g.drawn === null || card === g.drawn));
