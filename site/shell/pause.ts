import { isInRound } from '../base/round.ts';
import { isWindowOpen } from './focus.ts';

// What opens by itself waits until nothing is under way: it would hide a win, or a decision.

const LOOK_MS = 500;
const LOOKS = 3;

/** A window is open, or the player is in the middle of a round. */
const isBusy = (): boolean => isWindowOpen() || isInRound();

/**
 * Runs this in the game's next pause, unless there is none before the page is left; `soonest` from
 * now on. Answers what calls it off.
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
