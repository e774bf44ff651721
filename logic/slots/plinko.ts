import type { Rnd } from '../base/chance.ts';
import type { SlotTheme } from './theme.ts';
import { weightedDraw } from './weighted-draw.ts';

export interface PlinkoBonus {
  balls: { bucket: number; mult: number; amount: number }[];
  total: number;
  /** The total bet. Each ball wins this bet times the multiplier of its bucket. */
  bet: number;
}

/**
 * Returns the function that drops balls for a number of scatters, or null if the game has no Plinko
 * board.
 */
export function createPlinko({ plinko }: SlotTheme, rnd: Rnd) {
  if (!Array.isArray(plinko?.mults)) return null;
  const { mults, weights, balls } = plinko;
  const draw = weightedDraw(weights, rnd);

  return (scatters: number, bet: number): PlinkoBonus => {
    const dropped = Array.from({ length: balls[Math.min(scatters, 5)] ?? 0 }, () => {
      const bucket = draw();
      return { bucket, mult: mults[bucket], amount: mults[bucket] * bet };
    });
    return { balls: dropped, total: dropped.reduce((sum, ball) => sum + ball.amount, 0), bet };
  };
}
