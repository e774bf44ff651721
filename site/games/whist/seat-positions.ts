import type { Point } from '../../screens/cards/flight.ts';
import { seatOffset } from '../../screens/match/seats.ts';
import type { WhistState } from './types.ts';

const OWN: Point = { x: 960, y: 760 };

/**
 * Positions of the other players for each number of seats, in playing order after the player's own
 * seat.
 */
const OTHERS: Record<number, [x: number, y: number][]> = {
  3: [
    [520, 175],
    [1400, 175],
  ],
  4: [
    [400, 195],
    [960, 170],
    [1520, 195],
  ],
  5: [
    [260, 340],
    [700, 175],
    [1220, 175],
    [1660, 340],
  ],
  6: [
    [240, 370],
    [570, 185],
    [960, 168],
    [1350, 185],
    [1680, 370],
  ],
};

type Viewed = Pick<WhistState, 'me' | 'seatsN'>;

export function seatPoint(seat: number, S: Viewed): Point {
  const offset = seatOffset(seat, S);
  if (offset === 0) return OWN;
  const [x, y] = OTHERS[S.seatsN][offset - 1];
  return { x, y };
}
