import { rank, suit } from '../../../logic/base/cards.ts';
import { isRedCard, JOKER } from '../../../logic/house/cards.ts';
import { el } from '../../base/dom.ts';
import { wait } from '../../base/motion.ts';

const RANKS = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'];
const SUITS = ['pică', 'inimă roșie', 'caro', 'treflă'];

export const cardName = (card: number): string =>
  card === JOKER ? 'Joker' : `${RANKS[rank(card)]} ${SUITS[suit(card)]}`;

/** Card pictures lie beside the page; loaded ahead, so that no card turns to an empty face. */
export const cardPicture = (card: number | string): string => `assets/cards/${card}.webp`;

export function loadCards(backs: string[]): void {
  for (const card of [...Array(JOKER + 1).keys(), ...backs]) new Image().src = cardPicture(card);
}

export const colourName = (card: number): string => (isRedCard(card) ? 'roșu' : 'negru');

/** Five different cards to look at before the first deal. */
export function someCards(): number[] {
  const cards = new Set<number>();
  while (cards.size < 5) cards.add(Math.floor(Math.random() * JOKER));
  return [...cards];
}

/** The five card places of a machine: buttons whose cards turn over, with a tag for HOLD. */
export function handRow(host: HTMLElement, toggle: (place: number) => void) {
  const places = Array.from({ length: 5 }, (_, place) => {
    const face = el('img', { class: 'face', alt: '', draggable: 'false' });
    const back = el('img', {
      class: 'back',
      alt: '',
      src: cardPicture('back'),
      draggable: 'false',
    });
    const button = el(
      'button',
      { type: 'button', class: 'card-place', onclick: () => toggle(place) },
      el('span', { class: 'turning' }, back, face),
      el('b', { class: 'hold', 'aria-hidden': 'true' }, 'HOLD'),
    );
    host.append(button);
    return { button, face };
  });

  const turn = (place: number, card: number) => {
    const { button, face } = places[place];
    face.src = cardPicture(card);
    face.alt = cardName(card);
    button.classList.add('up');
  };

  return {
    /** Lays the whole hand open at once. */
    show: (hand: number[]) => hand.forEach((card, place) => void turn(place, card)),
    /** Turns cards face down. */
    cover(which: number[]) {
      for (const place of which) {
        places[place].button.classList.remove('up');
        places[place].face.alt = 'Carte cu fața în jos';
      }
    },
    /** Turns one card after the other face up, each with its sound. */
    async reveal(hand: number[], which: number[], ms: number, sound: () => void) {
      for (const place of which) {
        await wait(ms);
        turn(place, hand[place]);
        sound();
      }
    },
    hold(held: boolean[]) {
      places.forEach(({ button }, place) => {
        button.classList.toggle('held', held[place]);
        button.setAttribute('aria-label', `Cartea ${place + 1}${held[place] ? ', ținută' : ''}`);
        button.setAttribute('aria-pressed', String(held[place]));
      });
    },
    /** Marks the cards that make the hand; without a mask all marks go. */
    mark(mask?: boolean[]) {
      places.forEach(({ button }, place) => {
        button.classList.toggle('wins', mask?.[place] === true);
        button.classList.toggle('dim', mask?.[place] === false);
      });
    },
  };
}
