import { game } from '../portal/entry.ts';
import type { HouseFacts } from './facts.ts';

/** Highest accepted `maxOdds`. */
export const MAX_ODDS = 10;

export const craps = {
  entry: game('craps', 'Craps', { badge: 'NOU', cat: 'dice', order: 2 }),
  rules: 'Craps',
  operations: { roll: { round: true }, takedown: { returns: 'stakes' } },
  settings: {
    chips: [5, 10, 25, 100, 500, 1000],
    minBet: 5,
    maxSpot: 2000,
    maxTotal: 10000,
    /** An odds bet may be at most this many times its line bet. */
    maxOdds: 3,
  },
} satisfies HouseFacts;
