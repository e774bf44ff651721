import './chips.css';
import { el } from '../../base/dom.ts';

// Draws chips and piles of chips. Each table passes its own chip values and colours.

export type ChipColour =
  'grey' | 'red' | 'blue' | 'green' | 'black' | 'purple' | 'orange' | 'magenta';

/** Chip values in ascending order, each with its colour. */
export type ChipTable = readonly (readonly [value: number, colour: ChipColour])[];

/** Chips of roulette and baccarat. */
export const CASINO_CHIPS: ChipTable = [
  [1, 'grey'],
  [5, 'red'],
  [25, 'green'],
  [100, 'black'],
  [500, 'purple'],
  [1000, 'orange'],
  [5000, 'magenta'],
];

export const DICE_CHIPS: ChipTable = [
  [1, 'grey'],
  [5, 'red'],
  [10, 'blue'],
  ...CASINO_CHIPS.slice(2),
];

export const BLACKJACK_CHIPS: ChipTable = [
  [10, 'blue'],
  [25, 'green'],
  [50, 'red'],
  ...CASINO_CHIPS.slice(3),
];

/** Returns the colour of the largest chip value that isn't above the amount. */
export const chipColour = (table: ChipTable, amount: number): ChipColour =>
  (table.findLast(([value]) => value <= amount) ?? table[0])[1];

/** Draws one chip, seen from above; the CSS variable --chip is its width. */
export const chipEl = (colour: ChipColour, label?: string): HTMLElement =>
  el('span', { class: 'chip', 'data-colour': colour }, label && el('b', {}, label));

/** Returns the number of chips in a pile: one for each digit of the amount, at most five. */
const height = (amount: number): number =>
  Math.min(5, Math.max(1, Math.ceil(Math.log10(amount + 1))));

/** Draws a pile of chips; larger amounts make higher piles. */
export function chipPile(table: ChipTable, amount: number, chips = height(amount)): HTMLElement {
  const colour = chipColour(table, amount);
  return el(
    'span',
    { class: 'chip-pile', 'aria-hidden': 'true' },
    ...Array.from({ length: chips }, (_, level) => {
      const chip = chipEl(colour);
      // Shifts each chip a little, like in a real pile. The shift depends only on the amount, so
      // redrawing doesn't change it.
      const lean = (((amount + level) * 37) % 5) - 2;
      chip.style.transform = `translate(${lean * 0.6}px, ${-7 * level}px) rotate(${(level * 47 + amount) % 360}deg)`;
      return chip;
    }),
  );
}
