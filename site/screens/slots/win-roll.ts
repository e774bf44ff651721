import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { tween } from './tween.ts';

// What the win display shows: it climbs to the win, and may be behind it for a while.

const display = need('winVal');
let shown = 0;
let stop: (() => void) | undefined;

function stopRoll(): void {
  stop?.();
  stop = undefined;
}

/** Writes a win at once. */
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
