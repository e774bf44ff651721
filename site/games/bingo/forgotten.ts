import type { BingoState } from './types.ts';

/** Nobody has to do anything here: a page that was left open would pay for match after match. */
const FORGOTTEN_MS = 15 * 60_000;

interface Hand {
  toast(text: string, ms?: number): void;
  leaveTable(): Promise<boolean>;
}

/** Call it with each state: stands up, between two matches, for whoever is gone from the screen. */
export function noticeForgotten(): (S: BingoState, ui: Hand) => void {
  let touched = Date.now();
  for (const sign of ['pointerdown', 'pointermove', 'keydown', 'wheel']) {
    addEventListener(sign, () => {
      touched = Date.now();
    });
  }
  return ({ me, phase }, ui) => {
    if (me < 0 || phase !== 'waiting' || Date.now() - touched < FORGOTTEN_MS) return;
    touched = Date.now();
    ui.toast('Ai lipsit prea mult și te-ai ridicat de la masă.', 60_000);
    void ui.leaveTable();
  };
}
