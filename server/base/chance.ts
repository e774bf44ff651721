import { randomInt } from 'node:crypto';
import type { Rnd } from '../../logic/base/chance.ts';

const FINEST = 2 ** 47;

/** Secure random numbers: a few spins would tell all that Math.random draws next. */
export const chance: Rnd = () => randomInt(FINEST) / FINEST;
