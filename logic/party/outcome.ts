import type { Outcome } from '../match/game.ts';

/** How a match ends in which several seats may win at once; when all do, it is a draw. */
export function shared(winners: number[], seats: number, reason: string): Outcome {
  if (winners.length === seats) return { winner: 0, winners, draw: true, mult: 1, reason };
  const [winner] = winners;
  return winners.length > 1 ? { winner, winners, mult: 1, reason } : { winner, mult: 1, reason };
}
