/**
 * The tiles of a rack by position: first the upper shelf, then the lower one. An empty position is
 * null.
 */
export type Arrangement = (number | null)[];

export const emptyRack = (columns: number): Arrangement => Array(2 * columns).fill(null);

/**
 * Updates a rack to the current hand: tiles that are no longer in the hand leave a gap, new tiles
 * take the first free positions.
 */
export function updateRack(
  order: Arrangement,
  hand: readonly number[],
  columns: number,
): Arrangement {
  const wide = Math.max(columns, Math.ceil(hand.length / 2));
  const kept = widen(order, wide).map(tile => (hand.includes(tile ?? -1) ? tile : null));
  for (const tile of hand) {
    if (!kept.includes(tile)) kept[kept.indexOf(null)] = tile;
  }
  return kept;
}

/**
 * Changes the number of columns. Each tile keeps its shelf and column; tiles in columns that no
 * longer exist are left out.
 */
function widen(order: Arrangement, columns: number): Arrangement {
  const before = order.length / 2;
  if (before === columns) return order;
  return Array.from({ length: 2 * columns }, (_, i) => {
    const column = i % columns;
    return column < before ? order[column + (i < columns ? 0 : before)] : null;
  });
}

/**
 * Moves a tile to another position. If that position is taken, its tile and those beside it shift
 * towards the nearest gap on the shelf. On a full shelf the two tiles swap positions.
 */
export function moveTile(order: Arrangement, from: number, to: number): Arrangement {
  const next = [...order];
  const tile = next[from];
  next[from] = null;
  if (next[to] === null) {
    next[to] = tile;
    return next;
  }
  const columns = order.length / 2;
  const start = to < columns ? 0 : columns;
  const right = next.indexOf(null, to);
  const left = next.lastIndexOf(null, to);
  const hasRight = right >= 0 && right < start + columns;
  const hasLeft = left >= start;
  if (hasRight && (!hasLeft || right - to <= to - left)) next.copyWithin(to + 1, to, right);
  else if (hasLeft) next.copyWithin(left, left + 1, to + 1);
  else next[from] = next[to];
  next[to] = tile;
  return next;
}

/**
 * Places groups side by side with a gap after each, or without gaps if the shelves are too short.
 */
export function arrangeGroups(groups: readonly number[][], columns: number): Arrangement {
  const order = emptyRack(columns);
  let at = 0;
  for (const group of groups) {
    const free = columns - (at % columns);
    if (group.length > free) at += free;
    if (group.length > columns || at + group.length > order.length) {
      const packed = emptyRack(columns);
      packed.splice(0, groups.flat().length, ...groups.flat());
      return packed;
    }
    order.splice(at, group.length, ...group);
    at += group.length;
    if (at % columns !== 0) at++;
  }
  return order;
}

/** Sorts the tiles and splits them into groups. */
export function groupTiles(
  hand: readonly number[],
  order: (tile: number) => [group: number, within: number],
): number[][] {
  const sorted = [...hand].sort((a, b) => {
    const [[x, y], [u, v]] = [order(a), order(b)];
    return x - u || y - v;
  });
  const groups = new Map<number, number[]>();
  for (const tile of sorted) {
    const [group] = order(tile);
    groups.set(group, [...(groups.get(group) ?? []), tile]);
  }
  return [...groups.values()];
}
