import type { Outcome } from './game.ts';

const MAX_RAKE = 0.2;

export interface Prize {
  winners: number[];
  prize: number;
  /** What each winning seat gets. */
  share: number;
}

/** What the house leaves of a pot. */
export function afterRake(pot: number, rake: number): number {
  const kept = Math.min(Math.max(rake || 0, 0), MAX_RAKE);
  // A part of the pot that is whole may come out a hair below it in binary fractions.
  return Math.floor(pot * (1 - kept) + 1e-6);
}

/** Divides the pot; `extra` is what the losers paid beyond their stakes. */
export function divide(outcome: Outcome, pot: number, rake: number, extra: number): Prize {
  const winners = outcome.winners?.length ? outcome.winners : [outcome.winner];
  const prize = outcome.draw ? pot : afterRake(pot, rake) + extra;
  return { winners, prize, share: Math.floor(prize / winners.length) };
}
