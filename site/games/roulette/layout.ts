import type { Rules } from './rules.ts';

// Positions of the bets on the roulette board, which is 960 units wide and 450 high.

export interface Spot {
  key: string;
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface Cell extends Spot {
  label: string;
  /** CSS classes for the cell's colour and shape, such as "red" or "diamond black". */
  look?: string;
}

/** The betting board of one roulette page. */
export interface Layout {
  /** The visible cells: numbers, dozens, columns and even-money bets. */
  cells: Cell[];
  /**
   * Invisible click areas on lines and corners. The board leaves out areas for bets that the page's
   * rules don't offer.
   */
  spots: Spot[];
}

const LEFT = 78;
export const range = (n: number): number[] => [...Array(n).keys()];

export const DOZENS = ['1–12', '13–24', '25–36'];
export const CHANCES: [key: string, label: string, look?: string][] = [
  ['low', '1–18'],
  ['even', 'PAR'],
  ['red', '', 'diamond red'],
  ['black', '', 'diamond black'],
  ['odd', 'IMPAR'],
  ['high', '19–36'],
];

export const printedLayout = (rules: Rules): Layout => ({
  cells: cells(rules),
  spots: spots(rules.variant === 'us'),
});

function cells(rules: Rules): Cell[] {
  const numbers = range(36).map(i => {
    const n = i + 1;
    const [column, row] = [Math.floor(i / 3), 2 - (i % 3)];
    const look = rules.color(n);
    return {
      key: `n:${n}`,
      x: LEFT + 67 * column,
      y: 14 + 90 * row,
      w: 67,
      h: 90,
      label: `${n}`,
      look,
    };
  });
  const zeros: Cell[] =
    rules.variant === 'us'
      ? [
          { key: 'n:37', x: 14, y: 14, w: 64, h: 135, label: '00', look: 'green' },
          { key: 'n:0', x: 14, y: 149, w: 64, h: 135, label: '0', look: 'green' },
        ]
      : [{ key: 'n:0', x: 14, y: 14, w: 64, h: 270, label: '0', look: 'green single' }];
  const columns = range(3).map(row => ({
    key: `cl:${3 - row}`,
    x: 882,
    y: 14 + 90 * row,
    w: 64,
    h: 90,
    label: '2:1',
  }));
  const dozens = DOZENS.map((label, i) => ({
    key: `dz:${i + 1}`,
    x: LEFT + 268 * i,
    y: 284,
    w: 268,
    h: 70,
    label,
  }));
  const even = CHANCES.map(([key, label, look], i) => ({
    key,
    x: LEFT + 134 * i,
    y: 354,
    w: 134,
    h: 70,
    label,
    look,
  }));
  return [...zeros, ...numbers, ...columns, ...dozens, ...even];
}

function spots(us: boolean): Spot[] {
  const spots: Spot[] = [];
  const add = (key: string, x: number, y: number, w: number, h: number) =>
    spots.push({ key, x, y, w, h });
  for (const column of range(12)) {
    for (const row of range(3)) {
      const n = 3 * column + 3 - row;
      const [x, y] = [LEFT + 67 * column, 14 + 90 * row];
      if (row < 2) add(`sp:${n - 1}-${n}`, x + 12, y + 80, 43, 20);
      if (column < 11) add(`sp:${n}-${n + 3}`, x + 57, y + 14, 20, 62);
      if (row < 2 && column < 11) add(`co:${n - 1}-${n}-${n + 2}-${n + 3}`, x + 55, y + 78, 24, 24);
      if (row === 2) add(`st:${n}`, x + 12, 274, 43, 20);
      if (row === 2 && column < 11) add(`li:${n}`, x + 55, 272, 24, 24);
    }
  }
  if (us) {
    add('sp:0-37', 26, 139, 40, 20);
    add('sp:37-3', 68, 28, 20, 62);
    add('sp:37-2', 68, 116, 20, 21);
    add('sp:0-2', 68, 161, 20, 21);
    add('sp:0-1', 68, 208, 20, 62);
    add('tr:37-2-3', 66, 92, 24, 24);
    add('tr:0-37-2', 66, 137, 24, 24);
    add('tr:0-1-2', 66, 182, 24, 24);
    add('fb:0', 66, 272, 24, 24);
  } else {
    add('sp:0-3', 68, 28, 20, 62);
    add('sp:0-2', 68, 118, 20, 62);
    add('sp:0-1', 68, 208, 20, 62);
    add('tr:0-2-3', 66, 92, 24, 24);
    add('tr:0-1-2', 66, 182, 24, 24);
  }
  return spots;
}
