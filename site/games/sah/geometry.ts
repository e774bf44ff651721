// Points of the board: a square and the frame round all of them.
export const SQ = 105;
export const PAD = 40;

/** Row and column on the screen, with White or Black at the bottom. */
export function spot(square: number, white: boolean): { row: number; col: number } {
  const row = square >> 3;
  const col = square % 8;
  return white ? { row, col } : { row: 7 - row, col: 7 - col };
}

export interface Point {
  x: number;
  y: number;
}

/** The square under a point of the board, −1 outside. */
export function squareAt({ x, y }: Point, white: boolean): number {
  const row = Math.floor((y - PAD) / SQ);
  const col = Math.floor((x - PAD) / SQ);
  if (row < 0 || row > 7 || col < 0 || col > 7) return -1;
  return white ? row * 8 + col : (7 - row) * 8 + 7 - col;
}

/**
 * The square that a pointer means: pieces stand tall, so their heads reach into the square above.
 * An empty target means itself, however close the head below it is.
 */
export function meant(
  point: Point,
  white: boolean,
  holds: (square: number) => boolean,
  isTarget: (square: number) => boolean,
): number {
  const square = squareAt(point, white);
  if (square < 0 || holds(square) || isTarget(square)) return square;
  const below = squareAt({ x: point.x, y: point.y + SQ }, white);
  const depth = ((point.y - PAD) % SQ) / SQ;
  return depth >= 0.2 && below >= 0 && holds(below) ? below : square;
}

/** Where the foot of a piece stands while it is dragged by this much. */
export function footSquare(from: number, moved: Point, white: boolean): number {
  const { row, col } = spot(from, white);
  const x = PAD + (col + 0.5) * SQ + moved.x;
  const y = PAD + (row + 0.84) * SQ + moved.y;
  return squareAt({ x, y }, white);
}
