import { isInRound } from '../base/round.ts';
import { isWindowOpen } from './focus.ts';

// Automatic windows, such as offers, wait until the player isn't busy; otherwise they would hide a
// win or interrupt a decision.

const CHECK_INTERVAL_MS = 500;
const REQUIRED_CHECKS = 3;

/** Whether a window is open or the player is in the middle of a round. */
const isBusy = (): boolean => isWindowOpen() || isInRound();

/**
 * Calls `run` at the next pause in the game, after `soonest` milliseconds at the earliest. Returns
 * a function that cancels it.
 */
export function atPause(
  run: () => void,
  soonest = REQUIRED_CHECKS * CHECK_INTERVAL_MS,
): () => void {
  let quiet = 0;
  const look = () => {
    quiet = isBusy() ? 0 : quiet + 1;
    if (quiet < REQUIRED_CHECKS) timer = setTimeout(look, CHECK_INTERVAL_MS);
    else run();
  };
  let timer = setTimeout(look, soonest - (REQUIRED_CHECKS - 1) * CHECK_INTERVAL_MS);
  return () => clearTimeout(timer);
}
