import type { Pair } from './dice.ts';

// The rules of craps bets: how a roll of the dice affects each of them.

/** Payout odds of a bet: [9, 5] pays 9 credits for 5. */
type Ratio = [pays: number, per: number];

export const NUMS = [4, 5, 6, 8, 9, 10];
const byNumber = (outer: Ratio, middle: Ratio, inner: Ratio): Record<number, Ratio> => ({
  4: outer,
  5: middle,
  6: inner,
  8: inner,
  9: middle,
  10: outer,
});
export const PLACE = byNumber([9, 5], [7, 5], [7, 6]);
export const ODDS = byNumber([2, 1], [3, 2], [6, 5]);
export const LAY = byNumber([1, 2], [2, 3], [5, 6]);
export const HARD: Record<number, number> = { 4: 7, 6: 9, 8: 9, 10: 7 };
export const PROPS: Record<string, number> = { any7: 4, anyc: 7, c2: 30, c3: 15, c11: 15, c12: 30 };
export const ONE_ROLL = ['field', ...Object.keys(PROPS)];

export interface Bet {
  k: string;
  amt: number;
  res: 'win' | 'lose' | 'push' | 'move';
  win?: number;
  /** Credits returned to the player. */
  back?: number;
  to?: string;
}

/**
 * What a roll does to a bet. A winning bet has payout odds, and its stake may stay on the table;
 * `to` moves the bet to another spot.
 */
type Outcome = { pays: Ratio; stays?: true } | 'lose' | 'push' | 'stay' | { to: string };

const EVEN: Ratio = [1, 1];
const CRAPS = [2, 3, 12];

const settled = (won: boolean, lost: boolean, pays: Ratio, stays?: true): Outcome =>
  won ? { pays, ...(stays && { stays }) } : lost ? 'lose' : 'stay';

function outcomeOf(key: string, [a, b]: Pair, point: number | null): Outcome {
  const sum = a + b;
  const seven = sum === 7;
  const natural = seven || sum === 11;
  const number = Number(/\d+$/.exec(key)?.[0]);

  if (key === 'field') {
    if (sum === 2) return { pays: [2, 1] };
    if (sum === 12) return { pays: [3, 1] };
    return settled([3, 4, 9, 10, 11].includes(sum), true, EVEN);
  }
  if (key in PROPS) {
    const hit = key === 'any7' ? seven : key === 'anyc' ? CRAPS.includes(sum) : sum === number;
    return settled(hit, true, [PROPS[key], 1]);
  }
  if (key === 'pass') {
    return point
      ? settled(sum === point, seven, EVEN, true)
      : settled(natural, CRAPS.includes(sum), EVEN, true);
  }
  if (key === 'dont') {
    if (point) return settled(seven, sum === point, EVEN, true);
    return sum === 12 ? 'push' : settled(sum < 4, natural, EVEN, true);
  }
  if (key === 'passOdds' && point) return settled(sum === point, seven, ODDS[point]);
  if (key === 'dontOdds' && point) return settled(seven, sum === point, LAY[point]);
  if (key === 'come')
    return NUMS.includes(sum) ? { to: `come${sum}` } : settled(natural, true, EVEN);
  if (key === 'dcome') {
    if (sum === 12) return 'push';
    return NUMS.includes(sum) ? { to: `dcome${sum}` } : settled(sum < 4, true, EVEN);
  }
  if (key.startsWith('come')) return settled(sum === number, seven, EVEN);
  if (key.startsWith('dcome')) return settled(seven, sum === number, EVEN);
  // Place bets and hardway bets are inactive on a come-out roll.
  if (!point) return 'stay';
  if (key.startsWith('place')) return settled(sum === number, seven, PLACE[number], true);
  if (key.startsWith('hard'))
    return settled(sum === number && a === b, seven || sum === number, [HARD[number], 1], true);
  return 'stay';
}

/**
 * Applies a roll to all bets. Returns the bets left on the table, and the result of each settled
 * bet.
 */
export function settle(table: Record<string, number>, dice: Pair, point: number | null) {
  const bets: Record<string, number> = {};
  const moved: [string, number][] = [];
  const results: Bet[] = [];
  for (const [k, amt] of Object.entries(table)) {
    if (amt <= 0) continue;
    const how = outcomeOf(k, dice, point);
    if (how === 'stay') bets[k] = amt;
    else if (how === 'lose') results.push({ k, amt, res: 'lose' });
    else if (how === 'push') {
      // On a push, a "don't pass" bet stays for the next roll; a "don't come" bet is returned.
      const stays = k === 'dont';
      if (stays) bets[k] = amt;
      results.push({ k, amt, res: 'push', back: stays ? 0 : amt });
    } else if ('to' in how) {
      moved.push([how.to, amt]);
      results.push({ k, amt, res: 'move', to: how.to });
    } else {
      const win = Math.floor((amt * how.pays[0]) / how.pays[1]);
      if (how.stays) bets[k] = amt;
      results.push({ k, amt, res: 'win', win, back: how.stays ? win : win + amt });
    }
  }
  // Add moved bets last, so that the same roll doesn't settle them again.
  for (const [key, amount] of moved) bets[key] = (bets[key] ?? 0) + amount;
  return { bets, results };
}
