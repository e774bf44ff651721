/**
 * The tiles of a possible meld: `plain` ones with their colour (`c`) and number (`n`), and `wild`
 * ones that may replace any tile.
 */
export interface Parts {
  plain: { tile: number; c: number; n: number }[];
  wild: number[];
}

interface Formation {
  kind: 'set' | 'run';
  /** The tiles in the order in which they lie on the table. */
  order: number[];
  /** The number that each tile of `order` stands for. 14 is an ace above the king or in a set. */
  at: number[];
}

const KING = 13;

/**
 * Returns the set (one number in different colours) or run (one colour in sequence) that the tiles
 * form, or null if they form neither.
 */
export function formation({ plain, wild }: Parts): Formation | null {
  const size = plain.length + wild.length;
  if (size < 3 || plain.length === 0) return null;
  const [{ c, n }] = plain;
  const sameNumber = plain.every(each => each.n === n);
  if (size <= 4 && sameNumber && new Set(plain.map(each => each.c)).size === plain.length) {
    const order = [...plain.map(({ tile }) => tile), ...wild];
    return { kind: 'set', order, at: order.map(() => (n === 1 ? KING + 1 : n)) };
  }
  if (!plain.every(each => each.c === c)) return null;
  return run({ plain, wild }, 1) ?? run({ plain, wild }, 2);
}

/**
 * Tries to form a run from the 13 numbers that begin with `first`. If `first` is 1, the ace counts
 * as 1; if it is 2, the ace comes after the king.
 */
function run({ plain, wild }: Parts, first: number): Formation | null {
  const tileAt = new Map(plain.map(({ tile, n }) => [n < first ? n + KING : n, tile]));
  if (tileAt.size < plain.length) return null;
  const low = Math.min(...tileAt.keys());
  const high = Math.max(...tileAt.keys());
  const spare = wild.length - (high - low + 1 - plain.length);
  if (spare < 0) return null;
  const up = Math.min(spare, first + KING - 1 - high);
  const from = low - (spare - up);
  if (from < first) return null;

  const at = Array.from({ length: plain.length + wild.length }, (_, i) => from + i);
  let used = 0;
  return { kind: 'run', order: at.map(n => tileAt.get(n) ?? wild[used++]), at };
}
