import { clockText } from '../tables/turn-ring.ts';
import type { AnyState } from './types.ts';

/** With less than this left, the time of a turn is shown as running out. */
export const LOW_MS = 6000;

/** Whether it is anybody's turn: a decided match has none, even before the table has closed it. */
export const hasTurn = ({ phase, current }: AnyState): boolean =>
  phase === 'playing' && current >= 0;

export interface TurnLeft {
  /** The part of the turn that is left, from 1 to 0; null while nobody plays. */
  part: number | null;
  low: boolean;
  /** Minutes and seconds. */
  text: string;
}

/** How much of the turn is left, measured by what was left when it began. */
export function turnTime(low = LOW_MS) {
  let full = 1;
  let playing = false;
  return {
    /** Call it with every state; `goesOn` for one that belongs to the same turn as the last. */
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
