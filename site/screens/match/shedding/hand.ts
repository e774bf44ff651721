import type { CardText } from '../../../../logic/base/cards.ts';
import { el } from '../../../base/dom.ts';
import { rovingFocus } from '../../../base/roving-focus.ts';
import { middle } from '../../../base/stage.ts';
import { cardEl, cardName, SUIT_SIGNS } from '../../cards/card.ts';
import type { Point } from '../../cards/flight.ts';
import { flyIn } from '../../cards/slide.ts';

export interface HeldCard {
  id: number;
  s: CardText;
}

interface Marks {
  /** Whether it is the player's turn. Playable cards are then raised and all others dimmed. */
  turn: boolean;
  playable: readonly number[];
  /** Cards that would win the cards on the table. */
  winning?: readonly number[];
}

const WIDE = 1400;
const CARD = 170;
/**
 * If less than this of each card is visible, the suit is shown below the rank instead of beside it.
 */
const NARROW = 100;
const DEAL_MS = 90;

/** Shows the player's cards in a row, `gap` points apart, or closer if there are too many. */
export function markedHand(host: HTMLElement, gap: number, tap: (card: HeldCard) => void) {
  const cards = new Map<number, HTMLButtonElement>();
  const enterAt = rovingFocus(host);

  const add = (card: HeldCard): HTMLButtonElement => {
    const face = cardEl(card.s);
    face.setAttribute('aria-hidden', 'true');
    face.append(el('i', { class: 'below', 'data-noi18n': true }, SUIT_SIGNS[card.s[1]]));
    const button = el(
      'button',
      { type: 'button', 'aria-label': cardName(card.s), onClick: () => tap(card) },
      face,
    );
    cards.set(card.id, button);
    host.append(button);
    return button;
  };

  return {
    /** Draws the cards. New ones fly in from the point `from`, where the stock is. */
    show(held: readonly HeldCard[], { turn, playable, winning = [] }: Marks, from?: Point): void {
      for (const [id, button] of cards) {
        if (held.some(card => card.id === id)) continue;
        button.remove();
        cards.delete(id);
      }
      const count = held.length;
      const step = CARD + (count > 1 ? Math.min(gap, (WIDE - CARD * count) / (count - 1)) : 0);
      const left = (WIDE - CARD - step * (count - 1)) / 2;
      const fresh: HTMLElement[] = [];
      host.classList.toggle('turn', turn);
      host.classList.toggle('narrow', step < NARROW);
      host.style.setProperty('--step', `${step}px`);
      for (const [index, card] of held.entries()) {
        const known = cards.get(card.id);
        const button = known ?? add(card);
        button.style.translate = `${left + step * index}px`;
        button.style.zIndex = String(index);
        button.classList.toggle('ok', playable.includes(card.id));
        button.classList.toggle('cuts', winning.includes(card.id));
        if (!known) fresh.push(button);
      }
      const first = cards.get(held.find(({ id }) => playable.includes(id))?.id ?? -1);
      if (first) enterAt(first);
      for (const [nth, button] of fresh.entries()) flyIn(button, from, nth * DEAL_MS);
    },
    /** Returns the centre of a card, or of the whole hand if the card isn't there. */
    at: (id?: number): Point => middle(cards.get(id ?? -1) ?? host),
  };
}
