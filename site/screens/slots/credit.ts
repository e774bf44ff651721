import { byId, need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { play, stopSnd } from './sounds.ts';
import { player } from './state.ts';
import { tween } from './tween.ts';

// Displays the player's credit. While the number counts up or down, it differs from the account's
// credit.

/** Some pages display the credit in two places. */
const displays = [need('credit'), byId('pts')];
let shown = 0;
let target = shown;
let stop: (() => void) | undefined;

const write = (amount: number): void => {
  shown = amount;
  for (const display of displays) setText(display, fmt(amount));
};

/** Shows a credit at once, and ends a count that is still running. */
export function showCredit(amount: number): void {
  stop?.();
  stop = undefined;
  stopSnd('count_sound');
  target = amount;
  write(amount);
}

export function countCredit(to: number, ms: number): void {
  const from = shown;
  showCredit(from);
  target = to;
  if (to > from) play('count_sound');
  stop = tween(
    ms,
    part => write(from + (to - from) * part),
    () => showCredit(to),
  );
}

/** Shows the account's credit, unless a count towards it is already running. */
export function syncCredit(): void {
  if (target !== player.credit) showCredit(player.credit);
}
