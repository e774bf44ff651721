import './card.css';
import type { CardText } from '../../../logic/base/cards.ts';
import { el, markup } from '../../base/dom.ts';
import { rankName, SUIT_SIGNS } from '../../screens/cards/card.ts';

const RANKS: Record<string, string> = { J: 'Valet', Q: 'Damă', K: 'Popă', A: 'As' };
const SUITS: Record<string, string> = { s: 'pică', h: 'inimă roșie', d: 'romb', c: 'treflă' };

export const nameOf = (card: CardText): string =>
  `${RANKS[card[0]] ?? rankName(card)} de ${SUITS[card[1]]}`;

export const isRed = (suit: string): boolean => suit === 'h' || suit === 'd';

// The crowns of king, queen and jack as SVG shapes, 100 units wide and 62 high.
const CROWNS: Record<string, string> = {
  K: '<path d="M50 4v14M44 10h12" fill="none" stroke-width="5"/><path d="M12 50C2 26 30 12 50 20C70 12 98 26 88 50Z"/><path d="M50 20V50M31 22Q26 36 32 50M69 22Q74 36 68 50" fill="none"/>',
  Q: '<path d="M12 50L6 20L28 36L34 10L50 34L66 10L72 36L94 20L88 50Z"/><g class="pearl"><circle cx="6" cy="17" r="5"/><circle cx="34" cy="8" r="5"/><circle cx="66" cy="8" r="5"/><circle cx="94" cy="17" r="5"/></g>',
  J: '<path d="M14 50L10 24L31 38L50 14L69 38L90 24L86 50Z"/>',
};

const crown = (rank: string): SVGElement =>
  markup(
    `<svg class="crown" viewBox="-4 0 108 64" aria-hidden="true">${CROWNS[rank]}<rect x="12" y="48" width="76" height="13" rx="4"/><g class="gem"><circle cx="28" cy="54.5" r="3.4"/><circle cx="50" cy="54.5" r="4"/><circle cx="72" cy="54.5" r="3.4"/></g></svg>`,
  );

/** Vertical positions of the suit symbols in each column of a 9 or 10, in per cent. */
const COLUMN = [0, 33.3, 66.7, 100];
const PIPS: Record<string, [number, number][]> = {
  9: [
    ...COLUMN.flatMap((y): [number, number][] => [
      [0, y],
      [100, y],
    ]),
    [50, 50],
  ],
  T: [
    ...COLUMN.flatMap((y): [number, number][] => [
      [0, y],
      [100, y],
    ]),
    [50, 16.7],
    [50, 83.3],
  ],
};

function field(card: CardText): HTMLElement {
  const [rank, suit] = card;
  const sign = SUIT_SIGNS[suit];
  if (rank === 'A') return el('span', { class: 'ace' }, sign);
  if (!PIPS[rank]) return el('span', { class: 'court' }, crown(rank), el('b', {}, rank), sign);
  const pips = PIPS[rank].map(([x, y]) =>
    el('i', { class: y >= 50 ? 'down' : '', style: `left:${x}%;top:${y}%` }, sign),
  );
  return el('span', { class: 'pips' }, ...pips);
}

/**
 * Returns a card of this game's own deck, or its back if no card is given. The CSS variable
 * `--card` sets the width.
 */
export function card66(card?: CardText): HTMLElement {
  if (!card || card === '??') return el('span', { class: 'c66 back' }, el('b', {}, 66));
  const corner = (look: string) =>
    el('span', { class: `corner ${look}` }, el('b', {}, rankName(card)), SUIT_SIGNS[card[1]]);
  const face = el(
    'span',
    {
      class: `c66 ${isRed(card[1]) ? 'red' : ''}`,
      role: 'img',
      'aria-label': nameOf(card),
      'data-c': card,
    },
    corner(''),
    field(card),
    corner('low'),
  );
  return face;
}
