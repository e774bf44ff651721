import type { PortalSettings } from '../../../logic/portal/settings.ts';
import { theme } from './theme.ts';

/** Settings that an embedding page can read; times are in milliseconds. */
export const config = {
  /** Available bets per line. */
  bets: [1, 2, 3, 4, 5, 10, 20],
  maxHold: theme.maxHold ?? 3,
  /** How long START has to be held down to switch on auto-play. */
  autoHoldMs: 3000,
  reelStopFirst: 900,
  reelStopGap: 280,
  /** Speed of the reels, in cells per millisecond. */
  spinSpeed: 0.032,
  maxGambleSteps: 5,
  freeSpinMultiplier: theme.fsMultiplier || 1,
  autoWinPause: 1600,
  lineShowMs: 1100,
  teaseMs: 1100,
  /** Minimum wins for the three kinds of celebration, as multiples of the total bet. */
  bigWin: [10, 25, 50],
};

/** Maximum number of pay lines in this game. */
export const MAX_LINES = theme.maxLines ?? 9;

export function configure({ bets, maxGambleSteps }: PortalSettings): void {
  if (Array.isArray(bets) && bets.length > 0) config.bets = [...bets];
  if (maxGambleSteps) config.maxGambleSteps = maxGambleSteps;
}
