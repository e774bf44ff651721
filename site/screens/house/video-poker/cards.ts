import { rank, suit } from '../../../../logic/base/cards.ts';
import { isRedCard, JOKER } from '../../../../logic/house/cards.ts';
import { el } from '../../../base/dom.ts';
import { wait } from '../../../base/motion.ts';

const RANKS = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'];
const SUITS = ['pică', 'inimă roșie', 'caro', 'treflă'];

export const cardName = (card: number): string =>
  card === JOKER ? 'Joker' : `${RANKS[rank(card)]} ${SUITS[suit(card)]}`;

export const colourName = (card: number): string => (isRedCard(card) ? 'roșu' : 'negru');

export type Deck = ReturnType<typeof cardDeck>;

/** Gives access to the card pictures of a machine; `folder` contains one file for each card. */
export function cardDeck(folder: string, back = 'back.webp') {
  const loads = new Map<number, Promise<void>>();
  const picture = (card: number): string => `${folder}${card}.webp`;

  /** Loads and decodes a picture. Also resolves if that fails, so that the game can continue. */
  function ready(card: number): Promise<void> {
    const known = loads.get(card);
    if (known) return known;
    const image = new Image();
    image.src = picture(card);
    const load = image.decode().catch(() => {});
    loads.set(card, load);
    return load;
  }

  return {
    picture,
    back: folder + back,
    ready,
    /**
     * Loads all cards one after the other, after a delay for everything that the page shows first.
     */
    async loadAll(cards: number): Promise<void> {
      await wait(1500);
      for (let card = 0; card < cards; card++) await ready(card);
    },
  };
}

interface HandOptions {
  deck: Deck;
  /** Label that appears over a held card. */
  heldLabel?: string;
  /** Label of the second hold button, below each card. */
  holdLabel?: string;
  /** Returns whether a card is wild; such cards are labelled. */
  wild?: (card: number) => boolean;
  toggle(index: number): void;
}

/** Draws the five cards of a video poker machine as buttons that turn over. */
export function handRow(
  host: HTMLElement,
  { deck, heldLabel, holdLabel, wild, toggle }: HandOptions,
) {
  const cards = Array.from({ length: 5 }, (_, index) => {
    const hold = () => toggle(index);
    const image = (name: string, src?: string) =>
      el('img', { class: name, alt: '', src, draggable: 'false' });
    const face = image('face');
    face.id = `face${index}`; // the button's name is its index, its description is the card
    const button = el(
      'button',
      { type: 'button', class: 'card-place', 'aria-describedby': face.id, onclick: hold },
      el('span', { class: 'turning' }, image('back', deck.back), face),
      heldLabel && el('b', { class: 'hold', 'aria-hidden': 'true' }, heldLabel),
      wild && el('b', { class: 'joker', 'aria-hidden': 'true' }, 'WILD'),
    );
    const below =
      holdLabel && el('button', { type: 'button', class: 'keep', onclick: hold }, holdLabel);
    host.append(el('div', { class: 'place' }, button, below));
    return { button, face, buttons: below ? [button, below] : [button] };
  });

  function turn(index: number, card: number): void {
    const { button, face } = cards[index];
    face.src = deck.picture(card);
    face.alt = cardName(card) + (wild?.(card) ? ' (joker)' : '');
    button.classList.toggle('wild', wild?.(card) === true);
    button.classList.add('up');
  }

  return {
    /** Turns the whole hand face up at once. */
    show: (hand: number[]) => hand.forEach((card, index) => void turn(index, card)),
    /** Turns the cards with these indexes face down. */
    cover(which: number[]) {
      for (const index of which) {
        cards[index].button.classList.remove('up');
        cards[index].face.alt = 'Carte cu fața în jos';
      }
    },
    /** Turns cards face up one after the other, each with a sound. */
    async reveal(hand: number[], which: number[], ms: number, sound: () => void) {
      for (const index of which) {
        await Promise.all([wait(ms), deck.ready(hand[index])]);
        turn(index, hand[index]);
        sound();
      }
    },
    hold(held: boolean[]) {
      cards.forEach(({ button, buttons }, index) => {
        button.parentElement?.classList.toggle('held', held[index]);
        button.setAttribute('aria-label', `Cartea ${index + 1}${held[index] ? ', ținută' : ''}`);
        for (const each of buttons) each.setAttribute('aria-pressed', String(held[index]));
      });
    },
    /** Highlights the cards of the winning hand; without a mask, it removes all marks. */
    mark(mask?: boolean[]) {
      cards.forEach(({ button }, index) => {
        button.classList.toggle('wins', mask?.[index] === true);
        button.classList.toggle('dim', mask?.[index] === false);
      });
    },
  };
}
