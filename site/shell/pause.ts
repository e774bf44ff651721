import { isInRound } from '../base/round.ts';
import { isWindowOpen } from './focus.ts';

// Automatic windows, such as offers, wait until the player isn't busy; otherwise they would hide a
// win or interrupt a decision.

const LOOK_MS = 500;
const LOOKS = 3;

/** Whether a window is open or the player is in the middle of a round. */
const isBusy = (): boolean => isWindowOpen() || isInRound();

/**
 * Calls `run` at the next pause in the game, after `soonest` milliseconds at the earliest. Returns
 * a function that cancels it.
 */
export function atPause(run: () => void, soonest = LOOKS * LOOK_MS): () => void {
  let quiet = 0;
  const look = () => {
    quiet = isBusy() ? 0 : quiet + 1;
    if (quiet < LOOKS) looking = setTimeout(look, LOOK_MS);
    else run();
  };
  let looking = setTimeout(look, soonest - (LOOKS - 1) * LOOK_MS);
  return () => clearTimeout(looking);
}
