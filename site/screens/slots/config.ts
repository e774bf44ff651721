import type { PortalSettings } from '../../../logic/portal/settings.ts';
import { theme } from './theme.ts';

/** What an embedding page may look up; times in milliseconds. */
export const config = {
  /** Bets per line. */
  bets: [1, 2, 3, 4, 5, 10, 20],
  maxHold: theme.maxHold ?? 3,
  /** How long START is held down to switch auto-play on. */
  autoHoldMs: 3000,
  reelStopFirst: 900,
  reelStopGap: 280,
  /** Cells per millisecond. */
  spinSpeed: 0.032,
  maxGambleSteps: 5,
  freeSpinMultiplier: theme.fsMultiplier || 1,
  autoWinPause: 1600,
  lineShowMs: 1100,
  teaseMs: 1100,
  /** In multiples of the total bet. */
  bigWin: [10, 25, 50],
};

/** The most pay lines of this game. */
export const ML = theme.maxLines ?? 9;

export function configure({ bets, maxGambleSteps }: PortalSettings): void {
  if (Array.isArray(bets) && bets.length > 0) config.bets = [...bets];
  if (maxGambleSteps) config.maxGambleSteps = maxGambleSteps;
}
