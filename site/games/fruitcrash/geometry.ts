import { theme } from '../../screens/slots/theme.ts';

// Position and size of the grid and its cells, in stage coordinates.

export const { cols: COLUMNS = 5, rows: ROWS = 5 } = theme.crash ?? {};
const BOX = { left: 436.2, top: 270, width: 1025.8, height: 630.6 };
export const WIDTH = BOX.width / COLUMNS;
export const HEIGHT = BOX.height / ROWS;

/** Returns the centre of a cell in stage coordinates. */
export const middle = ([column, row]: [column: number, row: number]): [x: number, y: number] => [
  BOX.left + (column + 0.5) * WIDTH,
  BOX.top + (row + 0.5) * HEIGHT,
];
