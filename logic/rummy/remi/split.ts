import { colorOf, isPrintedJoker as isJoker, numberOf, without } from '../tiles.ts';
import { tileValue } from './melds.ts';

// Whether a whole rack falls into sets and runs, as closing without laying anything down asks for.

const WHOLE_COLOUR = 13;
/** A longer run is as good as two short ones when only the question counts whether it works. */
const SHORT = 5;

/** All sets and runs of these tiles that hold `first`: few jokers first, then long ones. */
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
  const places = numberOf(first) === 1 ? [1, 14] : [numberOf(first)];
  const found: number[][] = [];
  for (const place of places) {
    for (let low = Math.max(1, place - longest + 1); low <= place; low++) {
      const end = Math.min(14, low + longest - 1);
      for (let high = Math.max(place, low + 2); high <= end; high++) {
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
export function partition(tiles: number[]): number[][] | null {
  const dead = new Set<string>();
  return split(tiles, dead, SHORT) && split(tiles, dead, WHOLE_COLOUR);
}

/** `dead` holds the rests that are known to lead nowhere: many ways end in the same one. */
function split(tiles: number[], dead: Set<string>, longest: number): number[][] | null {
  if (tiles.length === 0) return [];
  const plain = tiles.filter(tile => !isJoker(tile));
  const key = tiles.join();
  if (plain.length === 0 || dead.has(key)) return null;
  if (needy(plain) > 4 * (tiles.length - plain.length)) return null;

  // The lowest tile has to lie in some meld; beginning with it leaves few ways to try.
  const [first] = plain.sort((a, b) => numberOf(a) - numberOf(b) || a - b);
  for (const group of meldsWith(tiles, first, longest)) {
    const rest = split(without(tiles, group), dead, longest);
    if (rest) return [group, ...rest];
  }
  dead.add(key);
  return null;
}

/** How many tiles only lie in a meld with a joker's help. One joker helps four: 4, 5, joker, 7, 8. */
function needy(plain: number[]): number {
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

/** The dearest tile whose discard lets the rest of the rack close; jokers go last. */
export function closingDiscard(hand: number[]): number | null {
  const cost = (tile: number) => (isJoker(tile) ? -1 : tileValue(tile));
  const dead = new Set<string>();
  const closes = (tile: number) => split(without(hand, [tile]), dead, SHORT) !== null;
  return [...hand].sort((a, b) => cost(b) - cost(a)).find(closes) ?? null;
}
