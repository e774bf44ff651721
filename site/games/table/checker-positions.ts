// Positions on the backgammon board, which is 1430 units wide and 880 high. The player at the
// bottom moves towards the lower right corner. A checker's position (`way`) is the number of points
// it still has to move; the board's rim shows the same numbers.

const SIZE = 76;
/** The `way` of a checker on the bar, and of one that was borne off. */
export const BAR = 25;
export const OFF = 0;

interface Point {
  x: number;
  y: number;
}

const BAR_X = 675;
const TRAY_X = 1368;
/** Distance from the board's upper or lower edge to the centre of the first checker of a stack. */
const EDGE = 68;
const HEIGHT = 880;

export const isTop = (number: number): boolean => number > 12;

/** Returns the horizontal centre of a point, given its number on the rim. */
export function columnX(number: number): number {
  const column = isTop(number) ? number - 13 : 12 - number;
  return (column < 6 ? 80 : 170) + 100 * column;
}

/** Returns the centre of the nth checker in a stack of `count`, counted from the board's edge. */
export function checkerAt(way: number, nth: number, count: number, bottom: boolean): Point {
  if (way === BAR) return { x: BAR_X, y: bottom ? 520 + 50 * nth : 360 - 50 * nth };
  if (way === OFF) return { x: TRAY_X, y: bottom ? 840 - 20 * nth : 40 + 20 * nth };
  const number = bottom ? way : 25 - way;
  const deep = EDGE + nth * (count > 5 ? 324 / (count - 1) : SIZE);
  return { x: columnX(number), y: isTop(number) ? deep : HEIGHT - deep };
}

/** Returns how far from the board's edge a checker would land on a stack of `count`. */
export const landing = (count: number): number => Math.min(330, Math.min(count, 5) * SIZE + 6);
