import type { Rnd } from '../base/chance.ts';

/**
 * Returns a function that draws random indexes in proportion to their weights. An index without
 * weight is never drawn, not even because of rounding. The total is calculated only once, because
 * reels draw very often.
 */
export function weightedDraw(weights: readonly number[], rnd: Rnd): () => number {
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  const last = weights.findLastIndex(weight => weight > 0);
  return () => {
    let left = rnd() * total;
    for (let i = 0; i < last; i++) {
      left -= weights[i];
      if (left < 0) return i;
    }
    return last;
  };
}
