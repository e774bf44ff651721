import { toastUntilBack } from '../../base/toast.ts';
import type { BingoState } from './types.ts';

/**
 * Bingo needs no input, so a player who left the page open would keep paying for new matches. After
 * this many matches without mouse, touch or keyboard input they lose their seat.
 */
const UNTOUCHED_MATCHES = 5;
const WHY = 'Ai lipsit prea mult și te-ai ridicat de la masă.';

/**
 * Returns a function to call with every table state. Between matches, it gives up the seat of an
 * inactive player.
 */
export function inactivityWatch(): (S: BingoState, leave: () => Promise<boolean>) => void {
  /** Number of matches that have begun since the last input. */
  let matches = 0;
  let lastRound = 0;
  for (const sign of ['pointerdown', 'pointermove', 'keydown', 'wheel']) {
    addEventListener(sign, () => {
      matches = 0;
    });
  }
  return async ({ me, phase, round }, leave) => {
    if (phase === 'playing' && round !== lastRound) {
      matches++;
      lastRound = round;
    }
    if (me < 0 || phase !== 'waiting' || matches < UNTOUCHED_MATCHES) return;
    matches = 0;
    // On a slow connection, the next match may have begun. The player then keeps the seat.
    if (await leave()) toastUntilBack(WHY);
  };
}
