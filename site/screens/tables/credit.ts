import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';

export const showCredit = (): void => setText(need('credit'), fmt(VeskProfile.get().credit));

/** Keeps the top bar's credit up to date. */
export function followCredit(): void {
  showCredit();
  VeskProfile.on('profile', showCredit);
}
