// Width of a square, and of the frame around the board, in stage pixels.
export const SQ = 105;
export const PAD = 40;

/** Returns a square's row and column on the screen. `white`: White is at the bottom. */
export function rowAndColumn(square: number, white: boolean): { row: number; col: number } {
  const row = square >> 3;
  const col = square % 8;
  return white ? { row, col } : { row: 7 - row, col: 7 - col };
}

export interface Point {
  x: number;
  y: number;
}

/** Returns the square at a point of the board, or -1 outside the squares. */
export function squareAt({ x, y }: Point, white: boolean): number {
  const row = Math.floor((y - PAD) / SQ);
  const col = Math.floor((x - PAD) / SQ);
  if (row < 0 || row > 7 || col < 0 || col > 7) return -1;
  return white ? row * 8 + col : (7 - row) * 8 + 7 - col;
}

/**
 * Returns the square that the player means by pressing a point. Pieces are taller than a square, so
 * a press on a piece's head selects the square below, unless the chosen piece can move to the
 * pressed square.
 */
export function pressedSquare(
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

/** Returns the square under the foot of a piece that has been dragged by `moved`. */
export function footSquare(from: number, moved: Point, white: boolean): number {
  const { row, col } = rowAndColumn(from, white);
  const x = PAD + (col + 0.5) * SQ + moved.x;
  const y = PAD + (row + 0.84) * SQ + moved.y;
  return squareAt({ x, y }, white);
}
