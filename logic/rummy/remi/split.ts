import { colorOf, isPrintedJoker as isJoker, numberOf, without } from '../tiles.ts';
import { tileValue } from './melds.ts';

// Whether a whole rack falls into sets and runs, as closing without laying anything down asks for.

/** All sets and runs of these tiles that hold `first`: few jokers first, then long ones. */
export function meldsWith(tiles: number[], first: number): number[][] {
  const jokers = tiles.filter(isJoker);
  const others = tiles.filter(tile => tile !== first && !isJoker(tile));
  const found = [...setsWith(first, others, jokers), ...runsWith(first, others, jokers)];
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

function runsWith(first: number, others: number[], jokers: number[]): number[][] {
  const color = others.filter(tile => colorOf(tile) === colorOf(first));
  const places = numberOf(first) === 1 ? [1, 14] : [numberOf(first)];
  const found: number[][] = [];
  for (const place of places) {
    for (let low = Math.max(1, place - 12); low <= place; low++) {
      for (let high = Math.max(place, low + 2); high <= Math.min(14, low + 12); high++) {
        const run = fill(low, high, { place, first, color, jokers });
        if (!run) break;
        found.push(run);
      }
    }
  }
  return found;
}

interface Supply {
  place: number;
  first: number;
  color: number[];
  jokers: number[];
}

/** The run from low to high with `first` in its place, or undefined when jokers run out. */
function fill(low: number, high: number, { place, first, color, jokers }: Supply) {
  const run: number[] = [];
  let used = 0;
  for (let n = low; n <= high; n++) {
    const fitting = (tile: number) => numberOf(tile) === (n === 14 ? 1 : n) && !run.includes(tile);
    const tile = n === place ? first : (color.find(fitting) ?? jokers[used++]);
    if (tile === undefined) return undefined;
    run.push(tile);
  }
  return run;
}

/** Splits the tiles into melds without a rest; null when that cannot be done. */
export const partition = (tiles: number[]): number[][] | null => split(tiles, new Set());

/** `dead` holds the rests that are known to lead nowhere: many ways end in the same one. */
function split(tiles: number[], dead: Set<string>): number[][] | null {
  if (tiles.length === 0) return [];
  const plain = tiles.filter(tile => !isJoker(tile));
  const key = tiles.join();
  if (plain.length === 0 || dead.has(key)) return null;

  // The lowest tile has to lie in some meld; beginning with it leaves few ways to try.
  const [first] = plain.sort((a, b) => numberOf(a) - numberOf(b) || a - b);
  for (const group of meldsWith(tiles, first)) {
    const rest = split(without(tiles, group), dead);
    if (rest) return [group, ...rest];
  }
  dead.add(key);
  return null;
}

/** The dearest tile whose discard lets the rest of the rack close; jokers go last. */
export function closingDiscard(hand: number[]): number | null {
  const cost = (tile: number) => (isJoker(tile) ? -1 : tileValue(tile));
  const dead = new Set<string>();
  const closes = (tile: number) => split(without(hand, [tile]), dead) !== null;
  return [...hand].sort((a, b) => cost(b) - cost(a)).find(closes) ?? null;
}
