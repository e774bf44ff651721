import { afterRake } from '../match/prize.ts';

const SHARES = [50, 25, 8, 8, 2.25, 2.25, 2.25, 2.25];

export interface Fund {
  fee: number;
  rake: number;
  /** Minimum size of the prize fund. */
  guarantee: number;
}

export const poolOf = ({ fee, rake, guarantee }: Fund, entrants: number): number =>
  Math.max(Math.floor(guarantee), afterRake(fee * entrants, rake));

/**
 * Returns the prize for each rank, starting with the first. The prizes add up to the whole pool.
 */
export function prizesOf(pool: number, entrants: number): number[] {
  const shares = SHARES.slice(0, entrants);
  const whole = shares.reduce((sum, share) => sum + share, 0);
  const prizes = shares.map(share => Math.floor((pool * share) / whole));
  if (prizes.length > 0) prizes[0] += pool - prizes.reduce((sum, prize) => sum + prize, 0);
  return prizes.filter(prize => prize > 0);
}

/**
 * Returns the prizes of the entitled players, given the ranking with the best player first. The
 * prize of a player who isn't entitled passes to the next one.
 */
export function awardPrizes<Player>(
  ranking: Player[],
  isEntitled: (player: Player) => boolean,
  prizes: number[],
): Map<Player, number> {
  const entitled = ranking.filter(isEntitled);
  return new Map(entitled.map((player, i) => [player, prizes[i] ?? 0]));
}
