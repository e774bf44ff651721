/** A random number generator like Math.random: returns numbers from 0 up to but not including 1. */
export type Rnd = () => number;

/** Returns a random whole number from 0 to n − 1. */
export const randomInt = (n: number, rnd: Rnd): number => Math.floor(rnd() * n);

/** Returns a shuffled copy; every order is equally likely. */
export function shuffle<T>(items: readonly T[], rnd: Rnd): T[] {
  const out = [...items];
  for (let i = out.length - 1; i > 0; i--) {
    const j = randomInt(i + 1, rnd);
    [out[i], out[j]] = [out[j], out[i]];
  }
  return out;
}
