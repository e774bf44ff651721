import { scope } from '../../base/scope.ts';
import type { Point } from '../cards/flight.ts';
import type { PokerState } from './net.ts';

// Positions on the stage. Each page defines those of its own table; a skin may replace them before
// the screen starts.

/** The positions that belong to one seat. */
export interface SeatLayout {
  /** The centre of the player's avatar. */
  av: Point;
  bet: Point;
  /** The dealer button, if this player is the dealer. */
  d: Point;
  /** Whether the player's cards lie to the left of the avatar instead of to the right. */
  left?: boolean;
  /** The centre of the player's cards, if the table's picture has a spot for them. */
  cd?: Point;
  /** The heap of chips in front of the player. */
  stack?: Stack;
  /** Where chips that the player wins move to; by default, the avatar. */
  fly?: Point;
}

/**
 * Position and size of a chip heap, which is cut from one picture with all heaps, and the position
 * of the number beside it.
 */
interface Stack {
  left: number;
  top: number;
  width: number;
  height: number;
  /** The row of this heap in the picture, from the top. */
  row: number;
  count: Point;
}

export interface TableLayout {
  /** All spots at which a seat can be shown. The first one is the viewer's own. */
  spots: readonly SeatLayout[];
  /**
   * For each number of seats, the indexes of the spots to use, in the order of play. The viewer's
   * own spot comes first.
   */
  seatOrder: Record<number, readonly number[]>;
  /** Where dealt cards come from. */
  deck: Point;
  /** Where bets are collected. */
  pot: Point;
  /** Where the viewer's own cards are dealt to. */
  own: Point;
}

export const at = (x: number, y: number): Point => ({ x, y });

/** Returns the positions of the page's own table, some of which a skin may replace. */
export const withSkin = (layout: TableLayout): TableLayout => ({
  ...layout,
  spots: scope.POKER_POS ?? layout.spots,
  seatOrder: scope.POKER_LAYOUT ?? layout.seatOrder,
  deck: scope.POKER_CENTER ?? layout.deck,
  pot: scope.POKER_POT ?? layout.pot,
});

/**
 * Returns the positions that belong to a seat. The viewer is always at the first spot, and the
 * others follow in the order of play.
 */
export function layoutOf(
  { spots, seatOrder }: Pick<TableLayout, 'spots' | 'seatOrder'>,
  seat: number,
  { you, seats }: Pick<PokerState, 'you' | 'seats'>,
): SeatLayout {
  const count = seats.length;
  const order = seatOrder[count] ?? seatOrder[10] ?? seatOrder[6];
  return spots[order[(seat - Math.max(0, you) + count) % count]];
}

/** Returns the position of another player's cards. */
export const cardsAt = ({ av, cd, left }: SeatLayout): Point =>
  cd ?? at(av.x + (left ? -90 : 90), av.y - 10);
