import { need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { fmt, setText } from '../../base/text.ts';

export const showCredit = (): void => setText(need('credit'), fmt(scope.VeskProfile?.get().credit));

/** Keeps the top bar's credit up to date. */
export function followCredit(): void {
  showCredit();
  scope.VeskProfile?.on('profile', showCredit);
}
