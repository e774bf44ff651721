import type { Outcome } from './game.ts';

const MAX_RAKE = 0.2;

export interface Prize {
  winners: number[];
  prize: number;
  /** Credits that each winner receives. */
  share: number;
}

/** Returns the pot after deducting the rake, the share that the house keeps. */
export function afterRake(pot: number, rake: number): number {
  const kept = Math.min(Math.max(rake || 0, 0), MAX_RAKE);
  // Floating-point errors can make a whole number slightly too small, so a tiny amount is added
  // before rounding down.
  return Math.floor(pot * (1 - kept) + 1e-6);
}

/** Divides the pot among the winners; `extra` is what the losers paid beyond their stakes. */
export function divide(outcome: Outcome, pot: number, rake: number, extra: number): Prize {
  const winners = outcome.winners?.length ? outcome.winners : [outcome.winner];
  const prize = outcome.draw ? pot : afterRake(pot, rake) + extra;
  return { winners, prize, share: Math.floor(prize / winners.length) };
}
