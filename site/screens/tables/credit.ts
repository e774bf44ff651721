import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';

let held = false;

export function showCredit(): void {
  if (!held) setText(need('credit'), fmt(VeskProfile.get().credit));
}

/** While a board still plays a match to its end, the credit must not tell who won. */
export function holdCredit(hold: boolean): void {
  held = hold;
  showCredit();
}

/** Keeps the top bar's credit up to date; with a pause, `holdCredit` may still come first. */
export function followCredit(pauseMs = 0): void {
  showCredit();
  VeskProfile.on('profile', () => (pauseMs ? void setTimeout(showCredit, pauseMs) : showCredit()));
}
