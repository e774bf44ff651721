import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';

// While dice roll, the credit must not tell yet what they will bring.

let held: number | undefined;

export const shownCredit = (): number => held ?? VeskProfile.get().credit;
export const holdCredit = (credit: number | undefined): void => {
  held = credit;
};

/** Short for chips and wins of the dice tables: "1.5K", "2M". */
export function short(amount: number): string {
  const [unit, sign] = amount >= 1e6 ? [1e6, 'M'] : amount >= 1000 ? [1000, 'K'] : [1, ''];
  const many = amount / unit;
  return `${Number.isInteger(many) ? many : many.toFixed(1)}${sign}`;
}

/** Why a chip can't be laid, when this much of the credit is left; a smaller one may still do. */
export const tooLarge = (left: number): string =>
  left > 0 && scope.VeskPlaysOn?.()
    ? `Jetonul e prea mare: mai ai ${fmt(left)}`
    : 'Credit insuficient';
