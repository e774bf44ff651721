import { numberOf } from '../base/input.ts';

// Functions that read the settings of single-player casino games. Invalid values are dropped or
// replaced.

/** Bets at poker games against the dealer. */
export const DEALER_BETS = [1, 2, 5, 10, 20, 50, 100];

/** Returns the given number if it is at least `least`, otherwise the default `usual`. */
export const atLeast = (least: number, given: unknown, usual: number): number =>
  typeof given === 'number' && Number.isFinite(given) && given >= least ? given : usual;

/**
 * Reads the pays of all hands. A list of the wrong length is ignored; an entry that isn't a number
 * pays 0.
 */
export const paysOf = (given: unknown, usual: readonly number[]): number[] =>
  Array.isArray(given) && given.length === usual.length
    ? given.map(pay => atLeast(0, numberOf(pay), 0))
    : [...usual];

/** Reads the list of allowed bets and drops invalid ones. If none is left, the defaults apply. */
export function betsOf(given: unknown, usual: readonly number[]): number[] {
  const bets = Array.isArray(given) ? given.map(numberOf) : [];
  const sound = bets.filter(bet => bet >= 1 && Number.isFinite(bet));
  return sound.length > 0 ? sound : [...usual];
}

/** Reads the chip values of a betting table and drops invalid ones. */
export const chipsOf = (given: unknown, usual: readonly number[]): number[] =>
  Array.isArray(given) && given.length > 0
    ? given.map(numberOf).filter(chip => chip >= 1 && Number.isFinite(chip))
    : [...usual];

/**
 * Reads a betting limit. Returns the default `usual` for 0 or a value that isn't a number, and 1
 * for a number below 1.
 */
export const limitOf = (given: unknown, usual: number): number =>
  Math.max(1, numberOf(given) || usual);
