import { el } from '../../base/dom.ts';
import { type Card, cardEl, showFace, turnUp } from './card.ts';

/**
 * A hand on the table: as many places as it has cards, each face down until it is known. With
 * `tap` the cards can be pressed. The elements stay, whatever they show.
 */
export function cardRow(host: HTMLElement, places: number, tap?: (place: number) => void) {
  const slots = Array.from({ length: places }, (_, place) => {
    const card = cardEl();
    const slot = tap
      ? el('button', { type: 'button', class: 'card-slot', onclick: () => tap(place) }, card)
      : el('span', { class: 'card-slot' }, card);
    return { slot, card };
  });
  host.replaceChildren(...slots.map(({ slot }) => slot));

  return {
    slots: slots.map(({ slot }) => slot),
    show: (cards: readonly (Card | null)[] = []) => {
      for (const [place, { card }] of slots.entries()) showFace(card, cards[place]);
    },
    /** Turns some cards over, each `apart` ms after the one before; they may come `from` a shoe. */
    turn: (
      cards: readonly Card[],
      which: readonly number[],
      { apart = 0, ms = 450, from }: { apart?: number; ms?: number; from?: Element } = {},
    ) =>
      Promise.all(
        which.map((place, i) =>
          turnUp(slots[place].card, cards[place], { delay: i * apart, ms, from }),
        ),
      ),
    /** Gives all cards one mark, or none. */
    mark: (mark?: 'marked' | 'dimmed') => {
      for (const { card } of slots) {
        card.classList.toggle('marked', mark === 'marked');
        card.classList.toggle('dimmed', mark === 'dimmed');
      }
    },
  };
}
