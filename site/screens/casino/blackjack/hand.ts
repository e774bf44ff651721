import type { CardText } from '../../../../logic/base/cards.ts';
import { need } from '../../../base/dom.ts';
import { reducedMotion } from '../../../base/motion.ts';
import { middle } from '../../../base/stage.ts';
import { cardEl, showFace, turnUp } from '../../cards/card.ts';
import { fly } from '../../cards/flight.ts';
import { DEALER_CHIPS } from './seat-positions.ts';

const TURN_MS = 420;
const SLIDE_MS = 320;

/**
 * Returns after how many milliseconds the card with this index leaves the shoe; undefined if no
 * cards are being dealt.
 */
export type DealTimes = ((index: number) => number) | undefined;

type Face = CardText | null;

/** Animates a card from another point to its present position. */
function slide(card: HTMLElement, from: { x: number; y: number }, delay = 0): void {
  if (reducedMotion()) return;
  const to = middle(card);
  card.animate([{ transform: `translate(${from.x - to.x}px, ${from.y - to.y}px)` }, {}], {
    duration: SLIDE_MS,
    delay,
    fill: 'backwards',
    easing: 'cubic-bezier(.2,.7,.3,1)',
  });
}

function dealCard(card: HTMLElement, face: Face, delay: number): void {
  const shoe = need('shoe');
  showFace(card, face);
  // Some tables show no shoe; there, cards appear as if put down by hand.
  if (shoe.offsetWidth === 0) card.classList.add('handed');
  else if (face) void turnUp(card, face, { delay, ms: TURN_MS, from: shoe });
  else slide(card, middle(shoe), delay);
}

/** Animates a card on its way back to the dealer. */
function returnToDealer(card: HTMLElement): void {
  const from = middle(card);
  card.style.setProperty('--card', `${card.offsetWidth}px`);
  void fly(card, { from, to: DEALER_CHIPS, ms: SLIDE_MS, scale: [1, 0.7], fade: true });
}

/** Draws a hand of overlapping cards; updates animate only the cards that have changed. */
export function cardHand(host: HTMLElement) {
  const cards: HTMLElement[] = [];
  let faces: Face[] = [];

  const arrange = () => {
    host.style.setProperty('--cards', String(cards.length));
    for (const [i, card] of cards.entries()) card.style.setProperty('--i', String(i));
  };

  return {
    /** Returns the number of milliseconds until all cards lie face up. */
    show(next: readonly Face[], dealt: DealTimes): number {
      for (const card of cards.splice(next.length)) returnToDealer(card);
      const fresh: number[] = [];
      let lies = 0;
      for (const [i, face] of next.entries()) {
        if (cards[i] && face === faces[i]) continue;
        // A face-down card is turned over in its place.
        if (cards[i] && face && faces[i] === null && dealt) {
          void turnUp(cards[i], face, { ms: TURN_MS });
          lies = TURN_MS;
        } else if (cards[i]) showFace(cards[i], face);
        else {
          cards.push(cardEl(face));
          fresh.push(i);
        }
      }
      faces = [...next];
      host.append(...fresh.map(i => cards[i]));
      arrange();
      if (!dealt || fresh.length === 0) return lies;
      // Starts the animations after all cards are in place, because they measure the cards'
      // positions.
      for (const i of fresh) dealCard(cards[i], next[i], dealt(i));
      return dealt(fresh[fresh.length - 1]) + TURN_MS;
    },
    /** Removes the last card and returns it, so that it can move to another hand. */
    removeLast(): HTMLElement | undefined {
      faces.pop();
      return cards.pop();
    },
    /** Adds a card that comes from another hand. */
    addFrom(card: HTMLElement, face: Face): void {
      const from = middle(card);
      host.append(card);
      cards.push(card);
      faces.push(face);
      arrange();
      slide(card, from);
    },
    get size() {
      return cards.length;
    },
  };
}

export type CardHand = ReturnType<typeof cardHand>;
