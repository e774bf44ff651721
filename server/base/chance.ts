import { randomInt } from 'node:crypto';
import type { Rnd } from '../../logic/base/chance.ts';

const FINEST = 2 ** 47;

/**
 * Returns a cryptographically secure random number. Results of `Math.random` could be predicted
 * after a few spins.
 */
export const chance: Rnd = () => randomInt(FINEST) / FINEST;
