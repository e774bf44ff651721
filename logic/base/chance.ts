/** A source of chance: numbers from 0 up to but not including 1. */
export type Rnd = () => number;

/** A whole number from 0 to n − 1. */
export const below = (n: number, rnd: Rnd): number => Math.floor(rnd() * n);

/** A shuffled copy: every order is equally likely. */
export function shuffle<T>(items: readonly T[], rnd: Rnd): T[] {
  const out = [...items];
  for (let i = out.length - 1; i > 0; i--) {
    const j = below(i + 1, rnd);
    [out[i], out[j]] = [out[j], out[i]];
  }
  return out;
}

/** Picks an item with a chance in proportion to its weight. */
export function pickWeighted<T>(items: readonly T[], weight: (item: T) => number, rnd: Rnd): T {
  let left = rnd() * items.reduce((sum, item) => sum + weight(item), 0);
  for (const item of items) {
    left -= weight(item);
    if (left < 0) return item;
  }
  return items[items.length - 1];
}
