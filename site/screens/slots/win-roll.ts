import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { tween } from './tween.ts';

// Controls the win display. The number shown counts up to the win, so it may be lower than the win
// for a while.

const display = need('winVal');
let shown = 0;
let stop: (() => void) | undefined;

function stopRoll(): void {
  stop?.();
  stop = undefined;
}

/** Shows an amount at once, without counting. */
export function showWin(amount: number): void {
  stopRoll();
  shown = amount;
  setText(display, fmt(amount));
}

export function rollWin(to: number, ms: number): void {
  stopRoll();
  const from = Math.min(shown, to);
  stop = tween(
    ms,
    part => {
      shown = part < 1 ? from + (to - from) * (1 - (1 - part) ** 3) : to;
      setText(display, fmt(shown));
    },
    stopRoll,
  );
}

export const rolling = (): boolean => stop !== undefined;
