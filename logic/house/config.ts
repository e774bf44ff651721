import { numberOf } from '../base/input.ts';

// What the portal's settings may change of a house game; anything unfit leaves it as it is.

/** A pay for each hand. A list of another length is none; a pay that is no number pays nothing. */
export const paysOf = (given: unknown, usual: readonly number[]): number[] =>
  Array.isArray(given) && given.length === usual.length
    ? given.map(pay => Math.max(0, numberOf(pay) || 0))
    : [...usual];

/** The allowed bets, in their order. */
export const betsOf = (given: unknown, usual: readonly number[]): number[] =>
  Array.isArray(given) && given.length > 0
    ? given.map(numberOf).filter(bet => bet >= 1)
    : [...usual];
