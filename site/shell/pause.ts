import { isWindowOpen } from './focus.ts';

// What opens by itself waits until nothing is under way: it would hide a win, or a decision.

const LOOK_MS = 500;
const LONG_ENOUGH = 3;

/** A window is open, or the player is in the middle of a round. */
export const isBusy = (): boolean =>
  isWindowOpen() || document.documentElement.classList.contains('in-round');

/** Runs this in the game's next pause, unless there is none before the page is left. */
export function atPause(run: () => void): void {
  let quiet = 0;
  const looking = setInterval(() => {
    quiet = isBusy() ? 0 : quiet + 1;
    if (quiet < LONG_ENOUGH) return;
    clearInterval(looking);
    run();
  }, LOOK_MS);
}
