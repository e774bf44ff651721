import { rootHref } from '../../base/addresses.ts';
import { fmt } from '../../base/text.ts';
import { type ChipColour, type ChipTable, chipColour } from '../cards/chips.ts';

/** The pictures bear the value that the colour has at most tables. */
const PICTURES: Record<ChipColour, number> = {
  grey: 1,
  red: 5,
  blue: 10,
  green: 25,
  black: 100,
  purple: 500,
  orange: 1000,
  magenta: 5000,
};

/** A pile in the colour of an amount, as a background; the page writes the figure. */
export const pileLook = (chips: ChipTable, amount: number): string => {
  const value = PICTURES[chipColour(chips, amount)];
  return `background-image:url("${rootHref(`games/roulette/assets/img/pile-${value}.webp`)}")`;
};

/** Short for chips and plates: 1500 is "1,5K". */
export function short(amount: number): string {
  if (amount < 1000) return fmt(amount);
  const thousands = Math.round(amount / 100) / 10;
  return `${fmt(Math.trunc(thousands))}${thousands % 1 ? `,${Math.round((thousands % 1) * 10)}` : ''}K`;
}
