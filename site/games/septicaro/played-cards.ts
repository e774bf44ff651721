import type { CardText } from '../../../logic/base/cards.ts';
import { el } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { cardEl } from '../../screens/cards/card.ts';
import type { Point } from '../../screens/cards/flight.ts';
import { flyAway, flyIn } from '../../screens/cards/slide.ts';

export interface PlayedCard {
  s: CardText;
  seat: number;
  cut: boolean;
}

interface Owner {
  name: string;
  ours: boolean;
}

const WIDE = 800;
const CARD = 150;
const TAKE_MS = 550;

/** Shows the cards of the current trick, in the order in which they were played. */
export function playedCards(host: HTMLElement, ownerOf: (seat: number) => Owner) {
  let shown: { s: CardText; root: HTMLElement; name: HTMLElement }[] = [];

  const lay = ({ s, cut }: PlayedCard, nth: number) => {
    const face = cardEl(s, nth === 0 ? 'lead' : cut ? 'cut' : '');
    face.style.rotate = `${((nth * 53) % 15) - 7}deg`;
    const name = el('small', { 'data-noi18n': true });
    const root = el('span', {}, face, cut && nth > 0 && el('b', {}, 'TAIE'), name);
    host.append(root);
    return { s, root, name };
  };

  const clear = () => {
    host.replaceChildren();
    shown = [];
  };

  return {
    clear,
    /** Updates the trick. New cards fly in from the player who played them. */
    show(cards: readonly PlayedCard[], from: (seat: number) => Point | undefined): void {
      if (shown.some(({ s }, nth) => s !== cards[nth]?.s)) clear();
      const step = cards.length > 1 ? Math.min(92, 650 / (cards.length - 1)) : 0;
      host.style.setProperty('--step', `${step || CARD}px`);
      const left = (WIDE - CARD - step * (cards.length - 1)) / 2;
      for (const [nth, card] of cards.entries()) {
        const known = shown[nth];
        const each = known ?? lay(card, nth);
        shown[nth] = each;
        // Uses `left` and `top`, because with a transform the next card would cover this card's
        // name.
        each.root.style.left = `${left + nth * step}px`;
        each.root.style.top = `${((nth * 37) % 5) * 4}px`;
        const { name, ours } = ownerOf(card.seat);
        setText(each.name, name);
        each.name.classList.toggle('ours', ours);
        if (!known) flyIn(each.root, from(card.seat));
      }
    },
    /** Sends all cards to the player who took the trick. */
    take(to: Point): void {
      for (const { root } of shown) flyAway(root, to, { ms: TAKE_MS });
      shown = [];
    },
  };
}
