import { rootHref } from '../../base/addresses.ts';
import { fmt } from '../../base/text.ts';
import { type ChipColour, type ChipTable, chipColour } from '../cards/chips.ts';

/** The file name of each colour's picture contains a chip value. */
const PICTURE_VALUES: Record<ChipColour, number> = {
  grey: 1,
  red: 5,
  blue: 10,
  green: 25,
  black: 100,
  purple: 500,
  orange: 1000,
  magenta: 5000,
};

/**
 * Returns the CSS background for a pile of chips in the colour of an amount. The caller adds the
 * number.
 */
export const pileStyle = (chips: ChipTable, amount: number): string => {
  const value = PICTURE_VALUES[chipColour(chips, amount)];
  return `background-image:url("${rootHref(`games/roulette/assets/img/pile-${value}.webp`)}")`;
};

/** Shortens an amount for chips and name plates: 1500 becomes "1,5K". */
export function shortAmount(amount: number): string {
  if (amount < 1000) return fmt(amount);
  const thousands = Math.round(amount / 100) / 10;
  return `${fmt(Math.trunc(thousands))}${thousands % 1 ? `,${Math.round((thousands % 1) * 10)}` : ''}K`;
}
