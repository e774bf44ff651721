import { formation, type Parts } from '../formation.ts';
import { isWild, type Okey, rep } from './okey.ts';

interface Meld {
  kind: 'set' | 'run';
  pts: number;
  /** The tiles in the order in which they lie on the table. */
  order: number[];
}
interface Pair {
  kind: 'pair';
  order: number[];
}
export interface PlacedMeld {
  kind: 'set' | 'run' | 'pair';
  tiles: number[];
}

/**
 * To open, a player needs melds worth at least `OPEN` points together, or at least `PAIRS` pairs. A
 * player who closes in the same turn may open with less.
 */
export const OPEN = 101;
export const PAIRS = 5;

/** Returns the set or run that these tiles form, or null if they form none. */
export function meld(tiles: number[], okey: Okey): Meld | null {
  if (!Array.isArray(tiles) || tiles.length < 3) return null;
  const parts: Parts = { plain: [], wild: [] };
  for (const tile of tiles) {
    const face = rep(tile, okey);
    if (face.w) parts.wild.push(tile);
    else parts.plain.push({ tile, c: face.c, n: face.n });
  }
  const found = formation(parts);
  if (!found) return null;
  // An ace is always worth 1 point, even after the king or in a set.
  const pts = found.at.reduce((sum, n) => sum + (n > 13 ? 1 : n), 0);
  return { kind: found.kind, order: found.order, pts };
}

/**
 * Returns the pair that two tiles form, or null. They must have the same colour and number, or one
 * must be wild.
 */
export function pair(tiles: number[], okey: Okey): Pair | null {
  if (!Array.isArray(tiles) || tiles.length !== 2) return null;
  const [a, b] = tiles.map(tile => rep(tile, okey));
  const alike = a.w || b.w || (a.c === b.c && a.n === b.n);
  return alike ? { kind: 'pair', order: [...tiles] } : null;
}

/**
 * Returns the meld with the tile added at the right position, or null if the tile doesn't fit.
 * Pairs can't be extended.
 */
export const fitsMeld = ({ kind, tiles }: PlacedMeld, tile: number, okey: Okey): number[] | null =>
  kind === 'pair' ? null : (meld([...tiles, tile], okey)?.order ?? null);

/**
 * Returns the pairs in a hand: first those of identical tiles, then wild tiles with the highest
 * remaining ones.
 */
export function findPairs(hand: number[], okey: Okey): number[][] {
  const wild = hand.filter(tile => isWild(tile, okey));
  const groups = new Map<number, number[]>();
  for (const tile of hand) {
    const face = rep(tile, okey);
    if (face.w) continue;
    const key = face.c * 13 + face.n;
    groups.set(key, [...(groups.get(key) ?? []), tile]);
  }
  const pairs: number[][] = [];
  const singles: number[] = [];
  for (const [, tiles] of [...groups].sort(([a], [b]) => a - b)) {
    for (let i = 0; i + 1 < tiles.length; i += 2) pairs.push(tiles.slice(i, i + 2));
    if (tiles.length % 2) singles.push(tiles[tiles.length - 1]);
  }
  const worth = (tile: number) => rep(tile, okey).n ?? 0;
  singles.sort((a, b) => worth(b) - worth(a));
  return [...pairs, ...singles.slice(0, wild.length).map((tile, i) => [tile, wild[i]])];
}
