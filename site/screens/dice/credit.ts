import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';

// While the dice roll, the old credit stays on display, because the new one would reveal the
// result.

let held: number | undefined;

export const shownCredit = (): number => held ?? VeskProfile.get().credit;
export const holdCredit = (credit: number | undefined): void => {
  held = credit;
};

/** Shortens an amount for chips and wins at the dice tables: "1.5K", "2M". */
export function shortAmount(amount: number): string {
  const [unit, sign] = amount >= 1e6 ? [1e6, 'M'] : amount >= 1000 ? [1000, 'K'] : [1, ''];
  const many = amount / unit;
  return `${Number.isInteger(many) ? many : many.toFixed(1)}${sign}`;
}

/**
 * Returns the reason why a chip can't be placed. `left` is the remaining credit, which may still be
 * enough for a smaller chip.
 */
export const refusalText = (left: number): string =>
  left > 0 && scope.VeskPlaysOn?.()
    ? `Jetonul e prea mare: mai ai ${fmt(left)}`
    : 'Credit insuficient';
