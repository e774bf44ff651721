import { toast } from '../../base/toast.ts';
import type { BingoState } from './types.ts';

/**
 * Bingo needs no input, so a player who left the page open would keep paying for new matches. After
 * this many matches without mouse, touch or keyboard input they lose their seat.
 */
const UNTOUCHED_MATCHES = 5;
const WHY = 'Ai lipsit prea mult și te-ai ridicat de la masă.';
/** The longest delay that `setTimeout` accepts; the message stays until the player returns. */
const LONGEST_TIMEOUT_MS = 2 ** 31 - 1;
const READ_MS = 5000;

/**
 * Returns a function to call with every table state. Between matches, it gives up the seat of an
 * inactive player.
 */
export function inactivityWatch(): (S: BingoState, leave: () => unknown) => void {
  /** Number of matches that have begun since the last input. */
  let matches = 0;
  let lastRound = 0;
  let stoodUp = false;
  for (const sign of ['pointerdown', 'pointermove', 'keydown', 'wheel']) {
    addEventListener(sign, () => {
      matches = 0;
      // Shows the reason again, because another message may have replaced it.
      if (stoodUp) toast(WHY, READ_MS);
      stoodUp = false;
    });
  }
  return ({ me, phase, round }, leave) => {
    if (phase === 'playing' && round !== lastRound) {
      matches++;
      lastRound = round;
    }
    if (me < 0 || phase !== 'waiting' || matches < UNTOUCHED_MATCHES) return;
    matches = 0;
    stoodUp = true;
    toast(WHY, LONGEST_TIMEOUT_MS);
    leave();
  };
}
