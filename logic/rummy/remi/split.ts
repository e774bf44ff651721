import { colorOf, isPrintedJoker as isJoker, numberOf, without } from '../tiles.ts';
import { tileValue } from './melds.ts';

// Checks whether a whole rack can be divided into sets and runs, as required for closing without
// melds on the table.

const WHOLE_COLOUR = 13;
/**
 * Longest run to try when only checking whether a division exists, because longer runs can be split
 * into shorter ones.
 */
const SHORT = 5;

/**
 * Returns all sets and runs of these tiles that contain the tile `first`. They are sorted by number
 * of jokers, fewest first, then by length, longest first.
 */
function meldsWith(tiles: number[], first: number, longest = WHOLE_COLOUR): number[][] {
  const jokers = tiles.filter(isJoker);
  const others = tiles.filter(tile => tile !== first && !isJoker(tile));
  const found = [...setsWith(first, others, jokers), ...runsWith(first, others, jokers, longest)];
  const count = (group: number[]) => group.filter(isJoker).length;
  return found.sort((a, b) => count(a) - count(b) || b.length - a.length);
}

function setsWith(first: number, others: number[], jokers: number[]): number[][] {
  const mates = [0, 1, 2, 3].flatMap(color => {
    if (color === colorOf(first)) return [];
    const same = (tile: number) => colorOf(tile) === color && numberOf(tile) === numberOf(first);
    return others.find(same) ?? [];
  });
  const found: number[][] = [];
  for (let choice = 0; choice < 1 << mates.length; choice++) {
    const some = mates.filter((_, i) => choice & (1 << i));
    for (let wild = 0; wild <= Math.min(2, jokers.length); wild++) {
      const size = 1 + some.length + wild;
      if (size === 3 || size === 4) found.push([first, ...some, ...jokers.slice(0, wild)]);
    }
  }
  return found;
}

function runsWith(first: number, others: number[], jokers: number[], longest: number): number[][] {
  const color = others.filter(tile => colorOf(tile) === colorOf(first));
  const numbers = numberOf(first) === 1 ? [1, 14] : [numberOf(first)];
  const found: number[][] = [];
  for (const number of numbers) {
    for (let low = Math.max(1, number - longest + 1); low <= number; low++) {
      const end = Math.min(14, low + longest - 1);
      for (let high = Math.max(number, low + 2); high <= end; high++) {
        const run = fill(low, high, { number, first, color, jokers });
        if (!run) break;
        found.push(run);
      }
    }
  }
  return found;
}

interface Supply {
  number: number;
  first: number;
  color: number[];
  jokers: number[];
}

/**
 * Returns the run from `low` to `high` that contains `first`, or undefined if there aren't enough
 * jokers for the gaps.
 */
function fill(low: number, high: number, { number, first, color, jokers }: Supply) {
  const run: number[] = [];
  let used = 0;
  for (let n = low; n <= high; n++) {
    const fitting = (tile: number) => numberOf(tile) === (n === 14 ? 1 : n) && !run.includes(tile);
    const tile = n === number ? first : (color.find(fitting) ?? jokers[used++]);
    if (tile === undefined) return undefined;
    run.push(tile);
  }
  return run;
}

/** Divides all tiles into melds. Returns null if that is impossible. */
export function partition(tiles: number[]): number[][] | null {
  const indivisible = new Set<string>();
  return split(tiles, indivisible, SHORT) && split(tiles, indivisible, WHOLE_COLOUR);
}

/**
 * Divides all tiles into melds of limited length. `indivisible` remembers remainders that can't be
 * divided, because many attempts lead to the same remainder.
 */
function split(tiles: number[], indivisible: Set<string>, longest: number): number[][] | null {
  if (tiles.length === 0) return [];
  const plain = tiles.filter(tile => !isJoker(tile));
  const key = tiles.join();
  if (plain.length === 0 || indivisible.has(key)) return null;
  if (countNeedingJoker(plain) > 4 * (tiles.length - plain.length)) return null;

  // Start with the lowest tile: it must belong to some meld, and few melds contain it.
  const [first] = plain.sort((a, b) => numberOf(a) - numberOf(b) || a - b);
  for (const group of meldsWith(tiles, first, longest)) {
    const rest = split(without(tiles, group), indivisible, longest);
    if (rest) return [group, ...rest];
  }
  indivisible.add(key);
  return null;
}

/**
 * Returns how many tiles need a joker to form a meld. One joker can help four of them: 4, 5, joker,
 * 7, 8.
 */
function countNeedingJoker(plain: number[]): number {
  const faces = new Set(plain.map(tile => 16 * colorOf(tile) + numberOf(tile)));
  const has = (c: number, n: number) => faces.has(16 * c + (n === 14 ? 1 : n));
  const alone = (tile: number) => {
    const [c, n] = [colorOf(tile), numberOf(tile)];
    if ([0, 1, 2, 3].filter(color => has(color, n)).length >= 3) return false;
    const run = (from: number) => has(c, from) && has(c, from + 1) && has(c, from + 2);
    return !(run(n - 2) || run(n - 1) || run(n) || (n === 1 && run(12)));
  };
  return plain.filter(alone).length;
}

/**
 * Returns the tile to discard so that all others form melds, or null if there is none. Prefers the
 * most expensive tile; jokers are tried last.
 */
export function closingDiscard(hand: number[]): number | null {
  const cost = (tile: number) => (isJoker(tile) ? -1 : tileValue(tile));
  const indivisible = new Set<string>();
  const closes = (tile: number) => split(without(hand, [tile]), indivisible, SHORT) !== null;
  return [...hand].sort((a, b) => cost(b) - cost(a)).find(closes) ?? null;
}
