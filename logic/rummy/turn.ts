import type { GameConfig } from '../match/game.ts';

const DRAW_MS = 25_000;

/** Drawing is quick; the rest of a turn may take twice the table's time. */
export const turnMs = (phase: string, { turnMs: ms = 30_000 }: GameConfig): number =>
  phase === 'draw' ? Math.min(ms, DRAW_MS) : 2 * ms;
