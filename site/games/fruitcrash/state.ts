import { calm, wait } from '../../base/motion.ts';

export const game = {
  phase: 'idle' as 'idle' | 'spin',
  /** One of the bets per line; the rules play five lines. */
  bet: 1,
  turbo: false,
  auto: false,
  win: 0,
};

export const totalBet = (): number => 5 * game.bet;

/** TURBO shortens what has not begun yet. */
export const paced = (ms: number): number => (game.turbo ? 0.45 * ms : ms);

/** A pause in the replay of a win. */
export const pause = (ms: number): Promise<void> => wait(calm() ? Math.min(ms, 120) : paced(ms));
