import { toast } from '../../base/toast.ts';
import type { BingoState } from './types.ts';

/** Nobody has to do anything here: a page that was left open would pay for match after match. */
const FORGOTTEN_MS = 15 * 60_000;
const WHY = 'Ai lipsit prea mult și te-ai ridicat de la masă.';
/** As long as a timer can wait. */
const ALWAYS_MS = 2 ** 31 - 1;
const READ_MS = 5000;

/** Call it with each state: stands up, between two matches, for whoever is gone from the screen. */
export function noticeForgotten(): (S: BingoState, leave: () => unknown) => void {
  let touched = Date.now();
  let stoodUp = false;
  for (const sign of ['pointerdown', 'pointermove', 'keydown', 'wheel']) {
    addEventListener(sign, () => {
      touched = Date.now();
      // Whoever comes back reads it, whatever else was said meanwhile.
      if (stoodUp) toast(WHY, READ_MS);
      stoodUp = false;
    });
  }
  return ({ me, phase }, leave) => {
    if (me < 0 || phase !== 'waiting' || Date.now() - touched < FORGOTTEN_MS) return;
    touched = Date.now();
    stoodUp = true;
    toast(WHY, ALWAYS_MS);
    leave();
  };
}
