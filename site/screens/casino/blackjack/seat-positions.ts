import { scope } from '../../../base/scope.ts';
import type { View } from './net.ts';

type Spot = [x: number, y: number];

declare module '../../../base/scope.ts' {
  interface PageScope {
    /**
     * Stage positions of the seats and of the dealer's chips, if the page doesn't use the standard
     * ones.
     */
    BJ_LAYOUT?: { spots: Spot[]; dealer: Spot };
    /** Lets a page move a seat away from its standard position. */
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

/**
 * Returns the position of a seat. Fewer players sit further apart; if there are more seats than
 * positions, they move closer together.
 */
function standardPosition(seat: number, seats: number): Spot {
  const at = (seat * (spots.length - 1)) / Math.max(1, seats - 1);
  if (seats <= spots.length) return spots[Math.round(at)];
  const [a, b] = [spots[Math.floor(at)], spots[Math.ceil(at)]];
  const part = at % 1;
  return [a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part];
}

/** Returns the centre of a seat's betting circle. */
export function seatPosition(seat: number, view: View) {
  const layout = (each: number) => standardPosition(each, view.seats.length);
  return point(scope.BJ_SPOT?.(seat, view, layout) ?? layout(seat));
}

/** Position of the dealer's chips: payouts start here and lost bets end here. */
export const DEALER_CHIPS = point(dealer);
