import { el } from '../../base/dom.ts';
import { SUIT_NAMES, SUIT_SIGNS } from '../../screens/cards/card.ts';

export const points = (score: number): string =>
  `${score} ${Math.abs(score) === 1 ? 'punct' : 'puncte'}`;

export const cardsWord = (cards: number): string => (cards === 1 ? 'carte' : 'cărți');

/** Returns the symbol of a suit in its colour. */
export const suitSign = (suit: string): HTMLElement =>
  el('span', { class: 'hd'.includes(suit) ? 'suit red' : 'suit' }, SUIT_SIGNS[suit]);

export const trumpWords = (suit: string): string =>
  suit ? `atu ${SUIT_SIGNS[suit]} ${SUIT_NAMES[suit]}` : 'fără atu';
