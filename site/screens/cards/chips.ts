import './chips.css';
import { el } from '../../base/dom.ts';

// Chips and piles for any table: each brings its own values and their colours.

export type ChipColour =
  'grey' | 'red' | 'blue' | 'green' | 'black' | 'purple' | 'orange' | 'magenta';

/** Values in rising order, each with its colour. */
export type ChipTable = readonly (readonly [value: number, colour: ChipColour])[];

/** Roulette and baccarat. */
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

/** The colour of an amount: that of the greatest chip not above it. */
export const chipColour = (table: ChipTable, amount: number): ChipColour =>
  (table.findLast(([value]) => value <= amount) ?? table[0])[1];

/** One chip, seen from above; --chip is its width. */
export const chipEl = (colour: ChipColour, label?: string): HTMLElement =>
  el('span', { class: 'chip', 'data-colour': colour }, label && el('b', {}, label));

/** How many chips stand for an amount: one more for each further digit, five at most. */
const height = (amount: number): number =>
  Math.min(5, Math.max(1, Math.ceil(Math.log10(amount + 1))));

/** A pile that grows with its amount. */
export function chipPile(table: ChipTable, amount: number, chips = height(amount)): HTMLElement {
  const colour = chipColour(table, amount);
  return el(
    'span',
    { class: 'chip-pile', 'aria-hidden': 'true' },
    ...Array.from({ length: chips }, (_, level) => {
      const chip = chipEl(colour);
      // Nobody stacks chips exactly, and a pile looks the same each time it is drawn.
      const lean = (((amount + level) * 37) % 5) - 2;
      chip.style.transform = `translate(${lean * 0.6}px, ${-7 * level}px) rotate(${(level * 47 + amount) % 360}deg)`;
      return chip;
    }),
  );
}
