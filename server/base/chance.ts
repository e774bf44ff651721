import { randomInt } from 'node:crypto';
import type { Rnd } from '../../logic/base/chance.ts';

const FINEST = 2 ** 47;

/** A few spins tell all that Math.random will draw next; from these draws nothing can be told. */
export const chance: Rnd = () => randomInt(FINEST) / FINEST;
