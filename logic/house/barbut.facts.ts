import { game } from '../portal/entry.ts';
import type { HouseFacts } from './facts.ts';

/** Highest accepted `commission`. */
export const MAX_COMMISSION = 30;

export const barbut = {
  entry: game('barbut', 'Barbut', { badge: 'NOU', cat: 'dice', order: 3 }),
  rules: 'Barbut',
  operations: { play: { round: 'uncounted' } },
  settings: {
    chips: [5, 10, 25, 100, 500, 1000],
    minBet: 5,
    maxBet: 5000,
    // Throws of two dice: "65" is a six and a five.
    win: ['66', '55', '33', '65'],
    lose: ['11', '22', '44', '21'],
    /** Percentage of a win that the house keeps. */
    commission: 5,
  },
} satisfies HouseFacts;
