import { randomInt } from 'node:crypto';
import type { Rnd } from '../../logic/base/chance.ts';

const FINEST = 2 ** 47;

/**
 * Returns cryptographically secure random numbers. Those of Math.random can be predicted after a
 * few spins.
 */
export const chance: Rnd = () => randomInt(FINEST) / FINEST;
