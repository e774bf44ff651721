import { clockText } from '../tables/turn-ring.ts';
import type { AnyState } from './types.ts';

/** Remaining time in milliseconds below which a turn is shown as running out. */
export const LOW_MS = 6000;

/**
 * Whether a player has the turn. In a match that is already decided nobody has, even if its phase
 * is still `playing`.
 */
export const hasTurn = ({ phase, current }: AnyState): boolean =>
  phase === 'playing' && current >= 0;

export interface TurnLeft {
  /** Fraction of the turn's time that is left, from 1 to 0; null if no match is running. */
  part: number | null;
  low: boolean;
  /** The time left in minutes and seconds. */
  text: string;
}

/** Measures the time left in a turn, also as a share of the turn's full time. */
export function turnTime(low = LOW_MS) {
  let full = 1;
  let playing = false;
  return {
    /**
     * Call it with every state. `goesOn` means that the state belongs to the same turn as the last
     * one.
     */
    begin({ phase, timeLeft }: AnyState, goesOn = false): void {
      playing = phase === 'playing';
      if (playing && !goesOn) full = Math.max(1, timeLeft);
    },
    left(ms: number): TurnLeft {
      if (!playing) return { part: null, low: false, text: '--:--' };
      return { part: Math.min(1, ms / full), low: ms < low, text: clockText(ms) };
    },
  };
}
