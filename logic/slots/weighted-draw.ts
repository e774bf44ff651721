import type { Rnd } from '../base/chance.ts';

/**
 * Draws places of a list in proportion to their weights. The sums are made once, because reels
 * draw all day. A place without weight never comes, not even through rounding.
 */
export function wheel(weights: readonly number[], rnd: Rnd): () => number {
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
