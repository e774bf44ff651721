import './ten.css';
import { at, type Room, type SeatLayout } from './room.ts';

// Shared by the two pages with a table for ten players. The table's picture has a round place for
// each player. Chip heaps are drawn in perspective, so each place has its own picture of one.

type XY = [x: number, y: number];
type PlacePoints = [av: XY, bet: XY, d: XY, cd: XY, heap?: XY, count?: XY];

/**
 * The chip heaps at places 1 to 9: width, height, and row in the picture that contains all heaps.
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
 * Returns the places of the ten players. The first is the viewer's own: it has no chip heap, and
 * won chips move to the cards.
 */
export const tenPlaces = (places: PlacePoints[]): SeatLayout[] =>
  places.map(([av, bet, d, cd, heap, count], i) => {
    const place = { av: at(...av), bet: at(...bet), d: at(...d), cd: at(...cd) };
    if (!heap || !count) return { ...place, fly: place.cd };
    const [width, height, row] = HEAPS[i - 1];
    const [left, top] = heap;
    return { ...place, stack: { left, top, width, height, row, count: at(...count) } };
  });

export const TEN_LAYOUT: Room['layout'] = {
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
