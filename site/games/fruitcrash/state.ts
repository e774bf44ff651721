import { reducedMotion, wait } from '../../base/motion.ts';

export const game = {
  phase: 'idle' as 'idle' | 'spin',
  /** Bet per line; there are always five lines. */
  bet: 1,
  turbo: false,
  auto: false,
  win: 0,
};

export const totalBet = (): number => 5 * game.bet;

/** Shortens a duration in turbo mode. Animations that are already running aren't affected. */
export const inTempo = (ms: number): number => (game.turbo ? 0.45 * ms : ms);

/** Waits between two steps of a win's animation. */
export const pause = (ms: number): Promise<void> =>
  wait(reducedMotion() ? Math.min(ms, 120) : inTempo(ms));
