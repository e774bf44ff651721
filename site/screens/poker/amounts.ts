import { fmt } from '../../base/text.ts';
import { CASINO_CHIPS, chipPile } from '../cards/chips.ts';

/** Formats a number of chips for a narrow name plate: "99.999", "100K", "1,3M". */
export function shortAmount(chips: number): string {
  if (chips >= 1_000_000) return `${String(Math.round(chips / 100_000) / 10).replace('.', ',')}M`;
  return chips >= 100_000 ? `${Math.round(chips / 1000)}K` : fmt(chips);
}

const MOST_CHIPS = 6;
const MOST_PILES = 2;

/**
 * Returns piles of chips that represent an amount, one pile for each chip value. Shows at most the
 * two highest values.
 */
export function chipPiles(amount: number): HTMLElement[] {
  const piles: HTMLElement[] = [];
  let left = Math.round(amount);
  for (const [value] of [...CASINO_CHIPS].reverse()) {
    const count = Math.floor(left / value);
    left -= count * value;
    if (count === 0) continue;
    piles.push(chipPile(CASINO_CHIPS, value, Math.min(MOST_CHIPS, count)));
    if (piles.length === MOST_PILES) break;
  }
  return piles;
}
