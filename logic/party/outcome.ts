import type { Outcome } from '../match/game.ts';

/**
 * Returns the outcome of a match that several seats may win together. If all of them win, it is a
 * draw.
 */
export function sharedOutcome(winners: number[], seats: number, reason: string): Outcome {
  if (winners.length === seats) return { winner: 0, winners, draw: true, mult: 1, reason };
  const [winner] = winners;
  return winners.length > 1 ? { winner, winners, mult: 1, reason } : { winner, mult: 1, reason };
}
