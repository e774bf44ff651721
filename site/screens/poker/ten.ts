import './ten.css';
import { at, type SeatLayout, type TableLayout } from './layout.ts';

// Shared by the two pages with a table for ten players. The table's picture has a round spot for
// each player. Chip heaps are drawn in perspective, so each spot has its own picture of a heap.

type XY = [x: number, y: number];
type SeatPoints = [av: XY, bet: XY, d: XY, cd: XY, heap?: XY, count?: XY];

/**
 * The chip heaps at spots 1 to 9: width, height, and row in the picture that contains all heaps.
 */
const HEAPS = [
  [122, 65, 5],
  [123, 64, 6],
  [107, 58, 7],
  [111, 57, 8],
  [120, 55, 0],
  [108, 61, 1],
  [105, 60, 2],
  [111, 61, 3],
  [118, 62, 4],
];

/**
 * Returns the spots of the ten players. The first is the viewer's own: it has no chip heap, and won
 * chips move to the cards.
 */
export const tenSpots = (seats: SeatPoints[]): SeatLayout[] =>
  seats.map(([av, bet, d, cd, heap, count], i) => {
    const points = { av: at(...av), bet: at(...bet), d: at(...d), cd: at(...cd) };
    if (!heap || !count) return { ...points, fly: points.cd };
    const [width, height, row] = HEAPS[i - 1];
    const [left, top] = heap;
    return { ...points, stack: { left, top, width, height, row, count: at(...count) } };
  });

export const TEN_SEAT_ORDER: TableLayout['seatOrder'] = {
  2: [0, 5],
  3: [0, 3, 7],
  4: [0, 2, 5, 8],
  5: [0, 2, 4, 6, 8],
  6: [0, 1, 3, 5, 7, 9],
  7: [0, 1, 2, 4, 6, 8, 9],
  8: [0, 1, 2, 4, 5, 6, 8, 9],
  9: [0, 1, 2, 3, 4, 6, 7, 8, 9],
  10: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9],
};
