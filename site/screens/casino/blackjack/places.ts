import { scope } from '../../../base/scope.ts';
import type { View } from './net.ts';

type Spot = [x: number, y: number];

declare module '../../../base/scope.ts' {
  interface PageScope {
    /** Where the page's table has its players' places and the dealer's chips. */
    BJ_LAYOUT?: { spots: Spot[]; dealer: Spot };
    /** Seats a player elsewhere than the layout does. */
    BJ_SPOT?: (seat: number, view: View, layout: (seat: number) => Spot) => Spot;
  }
}

const { spots, dealer } = scope.BJ_LAYOUT ?? {
  spots: [
    [300, 600],
    [610, 760],
    [960, 820],
    [1310, 760],
    [1620, 600],
  ],
  dealer: [960, 270],
};

const point = ([x, y]: Spot) => ({ x, y });

/** Fewer players sit apart; more than the table has places for move together. */
function spot(seat: number, seats: number): Spot {
  const at = (seat * (spots.length - 1)) / Math.max(1, seats - 1);
  if (seats <= spots.length) return spots[Math.round(at)];
  const [a, b] = [spots[Math.floor(at)], spots[Math.ceil(at)]];
  const part = at % 1;
  return [a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part];
}

/** The middle of a seat's betting circle. */
export function placeOf(seat: number, view: View) {
  const layout = (each: number) => spot(each, view.seats.length);
  return point(scope.BJ_SPOT?.(seat, view, layout) ?? layout(seat));
}

/** From here the house pays, and here it takes. */
export const HOUSE = point(dealer);
