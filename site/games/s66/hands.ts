import type { CardText } from '../../../logic/base/cards.ts';
import { el } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { middle } from '../../base/stage.ts';
import type { Point } from '../../screens/cards/flight.ts';
import { flyIn } from '../../screens/cards/slide.ts';
import { card66, nameOf } from './card.ts';

interface Fan {
  step: number;
  /** Rotation from one card to the next, in degrees. */
  lean: number;
  /** How much lower the outer cards lie than those in the middle. */
  sink: number;
}

const OWN: Fan = { step: 128, lean: 3.5, sink: 5 };
const OTHER: Fan = { step: 74, lean: 3, sink: 3 };
const DEAL_MS = 80;

function pose(card: HTMLElement, index: number, count: number, { step, lean, sink }: Fan): void {
  const k = index - (count - 1) / 2;
  card.style.translate = `calc(${k * step}px - 50%) ${k * k * sink}px`;
  card.style.rotate = `${k * lean}deg`;
  card.style.zIndex = String(index);
}

/** Returns a function that shows `count` face-down cards as a fan. New cards fly in from `from`. */
export function backs(host: HTMLElement, own = false) {
  return (count: number, from?: Point): void => {
    const before = host.childElementCount;
    while (host.childElementCount > count) host.lastElementChild?.remove();
    while (host.childElementCount < count) host.append(el('span', {}, card66()));
    for (const [index, card] of [...host.children].entries()) {
      pose(card as HTMLElement, index, count, own ? OWN : OTHER);
      const face = card.firstElementChild as HTMLElement;
      if (index >= before) flyIn(face, from, (index - before) * DEAL_MS);
    }
  };
}

interface Marks {
  turn: boolean;
  legal: readonly CardText[];
  chosen: CardText | null;
  /** Returns the points of the marriage that playing this card would announce, or 0. */
  marriage(card: CardText): number;
}

/** Shows the player's own hand as a fan of cards. */
export function ownHand(host: HTMLElement, tap: (card: CardText) => void) {
  const cards = new Map<CardText, HTMLButtonElement>();
  const enterAt = rovingFocus(host);

  const add = (card: CardText) => {
    const badge = el('b', { class: 'badge', hidden: true });
    const props = { type: 'button', 'aria-label': nameOf(card), onClick: () => tap(card) };
    const face = card66(card);
    face.setAttribute('aria-hidden', 'true');
    const button = el('button', props, el('span', {}, face, badge));
    cards.set(card, button);
    host.append(button);
    return button;
  };

  return {
    at: (card: CardText): Point | undefined => {
      const button = cards.get(card);
      return button && middle(button);
    },
    clear: () => {
      cards.clear();
      host.replaceChildren();
    },
    show(hand: readonly CardText[], { turn, legal, chosen, marriage }: Marks, from?: Point): void {
      for (const [card, button] of cards) {
        if (hand.includes(card)) continue;
        button.remove();
        cards.delete(card);
      }
      host.classList.toggle('turn', turn);
      let fresh = 0;
      for (const [index, card] of hand.entries()) {
        const known = cards.get(card);
        const button = known ?? add(card);
        pose(button, index, hand.length, OWN);
        button.classList.toggle('ok', legal.includes(card));
        button.classList.toggle('chosen', card === chosen);
        button.setAttribute('aria-pressed', String(card === chosen));
        const badge = button.querySelector<HTMLElement>('.badge')!;
        const points = marriage(card);
        badge.hidden = points === 0;
        badge.textContent = `${points}!`;
        if (!known) {
          flyIn(button, from, fresh * DEAL_MS);
          fresh++;
        }
      }
      const first = hand.find(card => legal.includes(card));
      if (first) enterAt(cards.get(first)!);
    },
  };
}
