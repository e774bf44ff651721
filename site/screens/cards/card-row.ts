import { el } from '../../base/dom.ts';
import { type Card, cardEl, showFace, turnUp } from './card.ts';

/**
 * Draws a hand as a row of cards, face down until their values are known. With `tap` the cards are
 * buttons. Updates reuse the elements.
 */
export function cardRow(host: HTMLElement, count: number, tap?: (index: number) => void) {
  const slots = Array.from({ length: count }, (_, index) => {
    const card = cardEl();
    const slot = tap
      ? el('button', { type: 'button', class: 'card-slot', onclick: () => tap(index) }, card)
      : el('span', { class: 'card-slot' }, card);
    return { slot, card };
  });
  host.replaceChildren(...slots.map(({ slot }) => slot));

  return {
    slots: slots.map(({ slot }) => slot),
    show: (cards: readonly (Card | null)[] = []) => {
      for (const [index, { card }] of slots.entries()) showFace(card, cards[index]);
    },
    /**
     * Turns the cards with the indexes `which` face up, `apart` ms after one another. With `from`
     * they fly in from that element, such as the card shoe.
     */
    turn: (
      cards: readonly Card[],
      which: readonly number[],
      { apart = 0, ms = 450, from }: { apart?: number; ms?: number; from?: Element } = {},
    ) =>
      Promise.all(
        which.map((index, i) =>
          turnUp(slots[index].card, cards[index], { delay: i * apart, ms, from }),
        ),
      ),
    /** Marks all cards in the same way, or removes the marks. */
    mark: (mark?: 'marked' | 'dimmed') => {
      for (const { card } of slots) {
        card.classList.toggle('marked', mark === 'marked');
        card.classList.toggle('dimmed', mark === 'dimmed');
      }
    },
  };
}
