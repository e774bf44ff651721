import { type Cell, CHANCES, DOZENS, type Layout, range, type Spot } from '../roulette/layout.ts';
import { rules } from '../roulette/rules.ts';

// Positions of the bets on the photographed cloth: 1036 units wide and 225 high, seen from above.
// The croupier's side is at the top, so the rows run in the opposite order to a drawn board.

const LEFT = 88;

const spot = (key: string, x: number, y: number, w: number, h: number): Spot => ({
  key,
  x,
  y,
  w,
  h,
});
/**
 * Returns a cell. The photograph shows what it is; label and colour are visible only on phones,
 * where the board is enlarged.
 */
const cell = (label: string, look: string, ...box: Parameters<typeof spot>): Cell => ({
  ...spot(...box),
  label,
  look,
});

const numbers = range(36).map(i => ({
  n: i + 1,
  column: Math.floor(i / 3),
  row: i % 3,
  x: LEFT + 71 * Math.floor(i / 3),
  y: 46 * (i % 3),
}));

const cells: Cell[] = [
  cell('0', 'green', 'n:0', 0, 0, LEFT, 138),
  ...numbers.map(({ n, x, y }) => cell(`${n}`, rules.color(n), `n:${n}`, x, y, 71, 46)),
  ...range(3).map(row => cell('2:1', '', `cl:${row + 1}`, 940, 46 * row, 96, 46)),
  ...DOZENS.map((label, i) => cell(label, '', `dz:${i + 1}`, LEFT + 284 * i, 138, 284, 45)),
  ...CHANCES.map(([key, label, look = /\p{L}/u.test(label) ? 'word' : ''], i) =>
    cell(label, look, key, LEFT + 142 * i, 183, 142, 42),
  ),
];

/** Returns the click areas on the lines and corners next to a number. */
const around = ({ n, column, row, x, y }: (typeof numbers)[number]): Spot[] => [
  ...(row < 2 ? [spot(`sp:${n}-${n + 1}`, x + 12, y + 38, 47, 16)] : []),
  ...(column < 11 ? [spot(`sp:${n}-${n + 3}`, x + 62, y + 8, 18, 30)] : []),
  ...(column < 11 && row < 2
    ? [spot(`co:${n}-${n + 1}-${n + 3}-${n + 4}`, x + 61, y + 36, 20, 20)]
    : []),
  ...(row === 2 ? [spot(`st:${n - 2}`, x + 12, 130, 47, 16)] : []),
  ...(row === 2 && column < 11 ? [spot(`li:${n - 2}`, x + 61, 128, 20, 20)] : []),
];

export const filmedLayout: Layout = {
  cells,
  spots: [
    ...numbers.flatMap(around),
    ...range(3).map(i => spot(`sp:0-${i + 1}`, 79, 8 + 46 * i, 18, 30)),
    spot('tr:0-1-2', 78, 36, 20, 20),
    spot('tr:0-2-3', 78, 82, 20, 20),
  ],
};
