/** The places of a rack: first the upper shelf, then the lower one. An empty place is null. */
export type Places = (number | null)[];

export const emptyRack = (columns: number): Places => Array(2 * columns).fill(null);

/**
 * Updates a rack to the current hand: tiles that are no longer in the hand leave a gap, new tiles
 * take the first free places.
 */
export function updateRack(places: Places, hand: readonly number[], columns: number): Places {
  const wide = Math.max(columns, Math.ceil(hand.length / 2));
  const kept = widen(places, wide).map(tile => (hand.includes(tile ?? -1) ? tile : null));
  for (const tile of hand) {
    if (!kept.includes(tile)) kept[kept.indexOf(null)] = tile;
  }
  return kept;
}

/**
 * Changes the number of columns. Each tile keeps its shelf and column; tiles in columns that no
 * longer exist are left out.
 */
function widen(places: Places, columns: number): Places {
  const before = places.length / 2;
  if (before === columns) return places;
  return Array.from({ length: 2 * columns }, (_, i) => {
    const column = i % columns;
    return column < before ? places[column + (i < columns ? 0 : before)] : null;
  });
}

/**
 * Moves a tile to another place. If that place is taken, its tile and those beside it shift towards
 * the nearest gap on the shelf. On a full shelf the two tiles swap places.
 */
export function moveTile(places: Places, from: number, to: number): Places {
  const next = [...places];
  const tile = next[from];
  next[from] = null;
  if (next[to] === null) {
    next[to] = tile;
    return next;
  }
  const columns = places.length / 2;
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
export function arrangeGroups(groups: readonly number[][], columns: number): Places {
  const places = emptyRack(columns);
  let at = 0;
  for (const group of groups) {
    const free = columns - (at % columns);
    if (group.length > free) at += free;
    if (group.length > columns || at + group.length > places.length) {
      const packed = emptyRack(columns);
      packed.splice(0, groups.flat().length, ...groups.flat());
      return packed;
    }
    places.splice(at, group.length, ...group);
    at += group.length;
    if (at % columns !== 0) at++;
  }
  return places;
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
