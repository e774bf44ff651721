import type { PlayedCard } from '../../../../logic/cards/tricks.ts';
import { el } from '../../../base/dom.ts';
import type { Point } from '../../cards/flight.ts';
import { flyAway } from '../../cards/slide.ts';
import { delayedRemoval } from './delayed-removal.ts';

/** How long a finished trick stays on the table, in milliseconds. */
const READ_MS = 1150;
const CLEAR_MS = 560;

interface TrickArea {
  host: HTMLElement;
  card(code: string): HTMLElement;
  /** Returns where a seat's card lies on the table; `seatPoint` returns where the player sits. */
  cardPoint(seat: number): Point;
  seatPoint(seat: number): Point;
  name(seat: number): HTMLElement;
  /** Called when the cards start moving to the winner. */
  leaves(): void;
  /** Called when the trick has left the table. */
  taken(): void;
}

/**
 * Shows the cards on the table. A finished trick stays visible for a moment, or until the next card
 * is played.
 */
export function trickArea({ host, card, cardPoint, seatPoint, name, leaves, taken }: TrickArea) {
  const shownCards = new Map<string, HTMLElement>();
  const look = delayedRemoval(READ_MS, CLEAR_MS);

  const clear = () => {
    look.stop();
    shownCards.clear();
    host.replaceChildren();
  };

  const addCard = ({ seat, c }: PlayedCard) => {
    const { x, y } = cardPoint(seat);
    const face = card(c);
    face.style.rotate = `${((seat * 47) % 13) - 6}deg`;
    const element = el('div', { style: `left: ${x}px; top: ${y}px` }, face, name(seat));
    shownCards.set(c, element);
    host.append(element);
  };

  const show = (cards: PlayedCard[]) => {
    for (const [code, element] of shownCards) {
      if (cards.some(({ c }) => c === code)) continue;
      element.remove();
      shownCards.delete(code);
    }
    for (const each of cards) if (!shownCards.has(each.c)) addCard(each);
  };

  return {
    clear,
    /** Returns whether a finished trick is still shown. */
    busy: look.busy,
    show(cards: PlayedCard[]): void {
      if (!look.busy()) show(cards);
    },
    /** Removes a finished trick early, to make room for the next card. */
    free: look.end,
    take(cards: PlayedCard[], winner: number): void {
      show(cards);
      const best = cards.find(({ seat }) => seat === winner);
      if (best) shownCards.get(best.c)?.firstElementChild?.classList.add('marked');
      const leave = () => {
        leaves();
        for (const element of shownCards.values())
          flyAway(element, seatPoint(winner), { scale: 0.3 });
        shownCards.clear();
      };
      look.begin(leave, taken);
    },
  };
}
