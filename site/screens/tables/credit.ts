import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';

let held = false;

export function showCredit(): void {
  if (!held) setText(need('credit'), fmt(VeskProfile.get().credit));
}

/**
 * Stops updating the displayed credit while a board still animates the end of a match, because the
 * credit would reveal who won.
 */
export function holdCredit(hold: boolean): void {
  held = hold;
  showCredit();
}

/**
 * Keeps the credit in the top bar up to date. `pauseMs` delays updates, so that `holdCredit` can be
 * called before they are shown.
 */
export function followCredit(pauseMs = 0): void {
  showCredit();
  VeskProfile.on('profile', () => (pauseMs ? void setTimeout(showCredit, pauseMs) : showCredit()));
}
