import type { GameConfig } from '../match/game.ts';

const DRAW_MS = 25_000;

/**
 * Returns the time limit: short for drawing a tile, twice the table's turn time for the rest of the
 * turn.
 */
export const turnMs = (phase: string, { turnMs: ms = 30_000 }: GameConfig): number =>
  phase === 'draw' ? Math.min(ms, DRAW_MS) : 2 * ms;
