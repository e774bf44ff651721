import '../../screens/cards/card.css';
import { RANKS, SUITS } from '../../../logic/cards/filcai/rules.ts';
import { markup } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { face, symbols } from './hungarian.ts';

const SUITNAME: Record<string, string> = { g: 'ghindă', f: 'frunză', r: 'roșu', d: 'dobă' };
const RANKNAME: Record<string, string> = {
  7: '7',
  8: '8',
  9: '9',
  T: '10',
  U: 'Unter',
  O: 'Ober',
  K: 'Crai',
  A: 'As',
};

document.body.append(markup<SVGElement>(symbols));

const known = (card: string): boolean =>
  card.length === 2 && RANKS.includes(card[0]) && SUITS.includes(card[1]);

const nameOf = (card: string): string => `${RANKNAME[card[0]]} de ${SUITNAME[card[1]]}`;

/** Caches the SVG of each card face. */
const faces = new Map<string, string>();

/** Returns the HTML of a card, or an empty string for an unknown card code. */
function el(card: string, marks = ''): string {
  if (!known(card)) return '';
  const drawing = faces.get(card) ?? face(card);
  faces.set(card, drawing);
  return `<span class="card fc ${marks}" role="img" aria-label="${nameOf(card)}">${drawing}</span>`;
}

/** Returns the HTML of a suit symbol that fits into a line of text. */
const suit = (letter: string): string =>
  letter && SUITS.includes(letter)
    ? `<svg class="fsy" viewBox="0 0 100 100" aria-hidden="true"><use href="#fs${letter}"/></svg>`
    : '';

/** Draws the cards of the Hungarian deck. */
export const FilcaiCards = { el, suit, SUITNAME, RANKNAME, nameOf };

declare module '../../base/scope.ts' {
  interface PageScope {
    FilcaiCards?: typeof FilcaiCards;
  }
}
scope.FilcaiCards = FilcaiCards;
