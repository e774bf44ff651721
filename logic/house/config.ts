import { numberOf } from '../base/input.ts';

// What the portal's settings may change of a house game; anything unfit leaves it as it is.

/** A number that is not below the least; anything else leaves the usual one. */
export const atLeast = (least: number, given: unknown, usual: number): number =>
  typeof given === 'number' && Number.isFinite(given) && given >= least ? given : usual;

/** A pay for each hand. A list of another length is none; a pay that is no number pays nothing. */
export const paysOf = (given: unknown, usual: readonly number[]): number[] =>
  Array.isArray(given) && given.length === usual.length
    ? given.map(pay => atLeast(0, numberOf(pay), 0))
    : [...usual];

/** The allowed bets, in their order. */
export function betsOf(given: unknown, usual: readonly number[]): number[] {
  const bets = Array.isArray(given) ? given.map(numberOf) : [];
  const sound = bets.filter(bet => bet >= 1 && Number.isFinite(bet));
  return sound.length > 0 ? sound : [...usual];
}

/** The chips of a betting table, in the order given; values that are no chips are left out. */
export const chipsOf = (given: unknown, usual: readonly number[]): number[] =>
  Array.isArray(given) && given.length > 0
    ? given.map(numberOf).filter(chip => chip >= 1 && Number.isFinite(chip))
    : [...usual];

/** A limit of at least one credit; none given, or nonsense, leaves the usual one. */
export const limitOf = (given: unknown, usual: number): number =>
  Math.max(1, numberOf(given) || usual);
