import type { Rnd } from '../base/chance.ts';
import { randomInt } from '../base/chance.ts';
import { numberOf } from '../base/input.ts';

export type Die = number;
export type Pair = [Die, Die];

export const die = (rnd: Rnd): Die => 1 + randomInt(6, rnd);

/** Reads a stake sent by the client as whole credits; an invalid value gives 0. */
export const stakeOf = (value: unknown): number => {
  const amount = Math.floor(numberOf(value));
  return Number.isFinite(amount) ? amount : 0;
};
