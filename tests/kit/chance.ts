import type { Rnd } from '../../logic/base/chance.ts';

/** Returns a random source that gives the same numbers for the same seed. */
export function seeded(seed: number): Rnd {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mix = Math.imul(state ^ (state >>> 15), state | 1);
    mix ^= mix + Math.imul(mix ^ (mix >>> 7), mix | 61);
    return ((mix ^ (mix >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** Returns a random source that gives these numbers in order, and throws when more are drawn. */
export function scripted(...draws: number[]): Rnd {
  let next = 0;
  return () => {
    if (next >= draws.length) throw new Error(`Only ${draws.length} random numbers were expected`);
    return draws[next++];
  };
}
