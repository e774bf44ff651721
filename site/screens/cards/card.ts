import './card.css';
import { type CardIndex, type CardText, cardStr, RANKS, SUITS } from '../../../logic/base/cards.ts';
import { el } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { middle } from '../../base/stage.ts';

// Draws a playing card as a single element. Its width comes from the CSS variable --card and its
// pictures from --card-faces and --card-back, so each page can use its own deck.

export type Card = CardText | CardIndex;

/** Without a value the card lies face down. */
type MaybeCard = Card | null | undefined;

const text = (card: Card): CardText => (typeof card === 'number' ? cardStr(card) : card);

export const rankName = (card: Card): string => text(card)[0].replace('T', '10');

export const SUIT_NAMES: Record<string, string> = { s: 'pică', h: 'inimă', d: 'caro', c: 'treflă' };
export const SUIT_SIGNS: Record<string, string> = { s: '♠', h: '♥', d: '♦', c: '♣' };
const FACE_DOWN = 'Carte cu fața în jos';

export const cardName = (card: Card): string => `${rankName(card)} de ${SUIT_NAMES[text(card)[1]]}`;

const isRed = (card: Card): boolean => 'hd'.includes(text(card)[1]);

/**
 * Creates a card; without a value it lies face down. `marks` are CSS classes: `marked` (gold rim),
 * `dimmed`, `turned` (sideways), `new` (drops in), `mini`, or the page's own.
 */
export function cardEl(card?: MaybeCard, marks = ''): HTMLElement {
  const element = el('span', { class: `card ${marks}`, role: 'img' });
  showFace(element, card);
  return element;
}

/** Changes the face that an existing card shows. */
export function showFace(element: HTMLElement, card?: MaybeCard): void {
  const face = card === null || card === undefined ? undefined : text(card);
  element.classList.toggle('back', !face);
  element.classList.toggle('red', face !== undefined && isRed(face));
  element.setAttribute('aria-label', face ? cardName(face) : FACE_DOWN);
  if (!face) {
    delete element.dataset.c;
    return;
  }
  element.dataset.c = face;
  // In the picture with all card faces, each row starts with the ace.
  const column = (RANKS.indexOf(face[0]) + 1) % RANKS.length;
  element.style.setProperty('--column', String(column));
  element.style.setProperty('--row', String(SUITS.indexOf(face[1])));
}

/**
 * Turns a face-down card over after `delay` ms. With `from` it flies in from that element, such as
 * the card shoe. Resolves when the card lies face up.
 */
export async function turnUp(
  element: HTMLElement,
  card: Card,
  { delay = 0, ms = 450, from }: { delay?: number; ms?: number; from?: Element } = {},
): Promise<void> {
  showFace(element, card);
  if (reducedMotion()) return;
  const way = from ? distance(element, from) : { x: 0, y: 0 };
  for (const [name, value] of Object.entries({
    '--turn-delay': `${delay}ms`,
    '--turn-time': `${ms}ms`,
    '--from-x': `${way.x}px`,
    '--from-y': `${way.y}px`,
  }))
    element.style.setProperty(name, value);
  element.classList.remove('turning');
  void element.offsetWidth;
  element.classList.add('turning');
  await Promise.allSettled(
    element.getAnimations({ subtree: true }).map(({ finished }) => finished),
  );
  element.classList.remove('turning');
}

function distance(element: Element, from: Element) {
  const [start, end] = [middle(from), middle(element)];
  return { x: start.x - end.x, y: start.y - end.y };
}
