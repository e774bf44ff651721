import { expect, test } from 'vitest';
import { cardEl } from './card.ts';
import { BLACKJACK_CHIPS, chipPile, DICE_CHIPS } from './chips.ts';
import { fan } from './fan.ts';

test.each([
  ['As', '0 0', 'A de pică', false],
  ['2h', '1 1', '2 de inimă', true],
  ['Td', '9 2', '10 de caro', true],
  ['Kc', '12 3', 'K de treflă', false],
  [34, '9 2', '10 de caro', true],
  [0, '1 0', '2 de pică', false],
])('card %s shows its own part of the picture with all faces', (card, cell, name, red) => {
  const element = cardEl(card);
  const { style } = element;
  expect(`${style.getPropertyValue('--column')} ${style.getPropertyValue('--row')}`).toBe(cell);
  expect(element.getAttribute('aria-label')).toBe(name);
  expect(element.classList.contains('red')).toBe(red);
  expect(element.classList.contains('back')).toBe(false);
});

test('an unknown card lies face down and reveals no value', () => {
  const element = cardEl(null);
  expect(element.classList.contains('back')).toBe(true);
  expect(element.outerHTML).not.toMatch(/data-c|--column/);
});

test.each([
  [DICE_CHIPS, 9, 1, 'red'],
  [DICE_CHIPS, 10, 2, 'blue'],
  [DICE_CHIPS, 999, 3, 'purple'],
  [DICE_CHIPS, 1_000_000, 5, 'magenta'],
  [BLACKJACK_CHIPS, 5, 1, 'blue'],
  [BLACKJACK_CHIPS, 60, 2, 'red'],
])('a pile has more chips for a larger amount (%#)', (table, amount, chips, colour) => {
  const pile = [...chipPile(table, amount).children] as HTMLElement[];
  expect(pile.map(chip => chip.dataset.colour)).toEqual(Array(chips).fill(colour));
});

test('a fan shows at most 12 cards, and the number of cards if there are more', () => {
  expect(fan(13, { showCount: true }).querySelectorAll('.card')).toHaveLength(12);
  expect(fan(13, { showCount: true }).textContent).toBe('13');
  expect(fan(12, { showCount: true }).textContent).toBe('');
  expect(fan(0).children).toHaveLength(0);
});
