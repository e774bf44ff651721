import { fmt } from '../base/text.ts';

/** Chips of the betting tables, in rising order; each value has its colour everywhere. */
export const CHIPS = [1, 5, 25, 100, 500, 1000, 5000];

/** The chip in whose colour an amount lies on the table. */
export const chipOf = (amount: number): number =>
  CHIPS.findLast(value => value <= amount) ?? CHIPS[0];

export const pilePicture = (value: number): string =>
  `games/roulette/assets/img/pile-${value}.webp`;

/** Short for chips and plates: 1500 is "1,5K". */
export function short(amount: number): string {
  if (amount < 1000) return fmt(amount);
  const thousands = Math.round(amount / 100) / 10;
  return `${fmt(Math.trunc(thousands))}${thousands % 1 ? `,${Math.round((thousands % 1) * 10)}` : ''}K`;
}
