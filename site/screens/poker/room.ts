import { scope } from '../../base/scope.ts';
import type { Point } from '../cards/flight.ts';
import type { PokerState } from './net.ts';

// Where everything lies on the stage. Each page brings the geometry of its table; a skin may lay
// another one over it before the screen starts.

/** One seat as this player sees the table. */
export interface SeatLayout {
  /** The middle of the player's medal. */
  av: Point;
  bet: Point;
  /** The dealer's button, while this seat deals. */
  d: Point;
  /** Cards lie to the left of the medal. */
  left?: boolean;
  /** On phones the buttons reach up to the plate: nothing fits below it. */
  low?: boolean;
  /** The middle of the player's cards, where the table's picture has a place for them. */
  cd?: Point;
  /** The heap of chips before the player. */
  stack?: Stack;
  /** Where won chips fly to; the medal when absent. */
  fly?: Point;
}

/** A piece of the picture with all heaps, and where the count stands beside it. */
interface Stack {
  left: number;
  top: number;
  width: number;
  height: number;
  /** Which of the picture's heaps it is, from the top. */
  row: number;
  count: Point;
}

export interface Room {
  /** The own seat first. */
  places: readonly SeatLayout[];
  /** For each number of seats the places in the order of play, the own one first. */
  layout: Record<number, readonly number[]>;
  /** Where cards come from. */
  deck: Point;
  /** Where bets are gathered. */
  pot: Point;
  /** Where the player's own cards land. */
  own: Point;
}

export const at = (x: number, y: number): Point => ({ x, y });

/** The page's room, with what a skin has changed in it. */
export const dressed = (room: Room): Room => ({
  ...room,
  places: scope.POKER_POS ?? room.places,
  layout: scope.POKER_LAYOUT ?? room.layout,
  deck: scope.POKER_CENTER ?? room.deck,
  pot: scope.POKER_POT ?? room.pot,
});

/** Where a seat is seen: the own one always at the first place, the others in the order of play. */
export function placeOf(
  { places, layout }: Pick<Room, 'places' | 'layout'>,
  seat: number,
  { you, seats }: Pick<PokerState, 'you' | 'seats'>,
): SeatLayout {
  const count = seats.length;
  const order = layout[count] ?? layout[10] ?? layout[6];
  return places[order[(seat - Math.max(0, you) + count) % count]];
}

/** Where the cards of another player lie. */
export const cardsAt = ({ av, cd, left }: SeatLayout): Point =>
  cd ?? at(av.x + (left ? -90 : 90), av.y - 10);
