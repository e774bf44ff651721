// Where things lie on the board, in its own points: 1430 × 880. The bottom seat moves towards the
// lower right corner; a checker's way is counted from there, as the numbers on the rim are.

const SIZE = 76;
/** How far a checker on the bar has to go, and one that was borne off. */
export const BAR = 25;
export const OFF = 0;

interface Point {
  x: number;
  y: number;
}

const BAR_X = 675;
const TRAY_X = 1368;
/** Where stacks begin, from the board's upper edge; the lower half mirrors it. */
const EDGE = 68;
const HEIGHT = 880;

export const isTop = (number: number): boolean => number > 12;

/** The middle of a point, by its number on the rim. */
export function columnX(number: number): number {
  const column = isTop(number) ? number - 13 : 12 - number;
  return (column < 6 ? 80 : 170) + 100 * column;
}

/** The middle of the nth of so many checkers, counted from the edge. */
export function checkerAt(way: number, nth: number, count: number, bottom: boolean): Point {
  if (way === BAR) return { x: BAR_X, y: bottom ? 520 + 50 * nth : 360 - 50 * nth };
  if (way === OFF) return { x: TRAY_X, y: bottom ? 840 - 20 * nth : 40 + 20 * nth };
  const number = bottom ? way : 25 - way;
  const deep = EDGE + nth * (count > 5 ? 324 / (count - 1) : SIZE);
  return { x: columnX(number), y: isTop(number) ? deep : HEIGHT - deep };
}

/** How far from the board's edge a checker would land on so many. */
export const landing = (count: number): number => Math.min(330, Math.min(count, 5) * SIZE + 6);
