import { formation } from '../formation.ts';
import { colorOf, isPrintedJoker as isJoker, numberOf } from '../tiles.ts';

interface Meld {
  kind: 'set' | 'run';
  pts: number;
  /** The tiles in the order in which they lie on the table. */
  order: number[];
}

/** Points that a player's first melds must be worth together. */
export const MIN_OPEN = 45;
const ACE = 10;
const JOKER = 25;

const sum = (numbers: number[]): number => numbers.reduce((all, n) => all + n, 0);

/** Returns the set or run that these tiles form, or null if they form none. */
export function meld(tiles: number[]): Meld | null {
  if (!Array.isArray(tiles) || tiles.length < 3) return null;
  const plain = tiles.filter(tile => !isJoker(tile));
  const found = formation({
    plain: plain.map(tile => ({ tile, c: colorOf(tile), n: numberOf(tile) })),
    wild: tiles.filter(isJoker),
  });
  if (!found) return null;
  const { kind, order, at } = found;
  return { kind, order, pts: sum(at.map(n => (n > 13 ? ACE : n))) };
}

/** Returns the meld with the tile added at the right position, or null if the tile doesn't fit. */
export const fits = (tiles: number[], tile: number): number[] | null =>
  meld([...tiles, tile])?.order ?? null;

/** Returns the points that a tile costs a player who still holds it at the end. */
export const tileValue = (tile: number): number =>
  isJoker(tile) ? JOKER : numberOf(tile) === 1 ? ACE : numberOf(tile);

export const handPts = (hand: number[]): number => sum(hand.map(tileValue));
