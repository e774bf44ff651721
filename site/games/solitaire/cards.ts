import {
  COLUMNS,
  FOUNDATIONS,
  findCard,
  type PileCard,
  pileOf,
} from '../../../logic/cards/solitaire.ts';
import { el, need } from '../../base/dom.ts';
import { rankName, showFace } from '../../screens/cards/card.ts';
import type { Point } from '../../screens/cards/flight.ts';
import { type CardPosition, cardAt, cardPositions, spotOf } from './card-positions.ts';
import { currentGame } from './game.ts';

// The cards on the desk. Each card keeps its element for a whole game; only its position changes.

const RANKS: Record<string, string> = { A: 'As', T: '10', J: 'Valet', Q: 'Damă', K: 'Popă' };
const SUITS: Record<string, string> = { s: 'pică', h: 'inimă roșie', d: 'caro', c: 'treflă' };

const cards = new Map<string, HTMLElement>();
let positions = new Map<string, CardPosition>();

export const positionOf = (card: string): CardPosition => positions.get(card)!;
export const cardUnder = (at: Point): string | undefined => cardAt(positions, at);
export const elementOf = (card: string): HTMLElement => cards.get(card)!;

export function moveTo(element: HTMLElement, x: number, y: number, lean = 0): void {
  element.style.transform = `translate(${x}px, ${y}px) rotate(${lean}deg)`;
}

export const nameOf = (card: string): string => `${RANKS[card[0]] ?? card[0]} de ${SUITS[card[1]]}`;

/** Returns the name of a card and of its pile, for screen readers. */
function spoken(card: string, { up, pile }: CardPosition): string {
  const name = up ? nameOf(card) : 'carte cu fața în jos';
  const nth = Number(pile[1]) + 1;
  if (COLUMNS.includes(pile)) return `${name}, coloana ${nth}`;
  return FOUNDATIONS.includes(pile) ? `${name}, locul ${nth}` : name;
}

function show(card: string, element: HTMLElement, up: boolean): void {
  if (element.dataset.up === String(up)) return;
  element.dataset.up = String(up);
  showFace(element, up ? card : null);
}

function clearTable(): void {
  for (const element of cards.values()) element.remove();
  cards.clear();
}

/** Moves every card to its position: immediately with `once`, otherwise with an animation. */
export function layCards(at: 'once' | 'sliding' = 'sliding'): void {
  const table = need('table');
  positions = cardPositions(currentGame());
  for (const [card, spot] of positions) {
    const { x, y, z, up, pile, free } = spot;
    let element = cards.get(card);
    if (!element) {
      const rank = el('b', { 'data-noi18n': true }, rankName(card));
      element = el('button', { type: 'button', class: 'card', dataset: { card } }, rank);
      cards.set(card, element);
      table.append(element);
    }
    element.classList.toggle('still', at === 'once');
    if (!element.classList.contains('held')) {
      moveTo(element, x, y);
      element.style.zIndex = String(z);
    }
    element.style.setProperty('--free', `${free}px`);
    const covered = pile === 'waste' && currentGame().waste.at(-1)?.c !== card;
    element.classList.toggle('beside', covered && currentGame().draw === 3);
    show(card, element, up);
    element.ariaLabel = spoken(card, spot);
    element.ariaDisabled = String(!findCard(currentGame(), card));
    // Screen readers skip the cards in the stock, which has a button, and those covered by the top
    // card of a foundation.
    const below = FOUNDATIONS.includes(pile) && pileOf(currentGame(), pile).at(-1)?.c !== card;
    element.ariaHidden = String(pile === 'stock' || below);
  }
  if (at === 'once')
    requestAnimationFrame(() => {
      for (const element of cards.values()) element.classList.remove('still');
    });
  const { stock, waste } = currentGame();
  need('stock').classList.toggle('empty', stock.length === 0);
  need('stock').classList.toggle('again', stock.length === 0 && waste.length > 0);
  for (const pile of [...FOUNDATIONS, ...COLUMNS]) {
    const spot = need<HTMLButtonElement>(pile);
    spot.disabled = pileOf(currentGame(), pile).length > 0;
    spot.ariaHidden = String(spot.disabled);
  }
}

/** Marks the cards that the player has picked up with the keyboard. */
export function markTaken(taken: PileCard[]): void {
  for (const [card, element] of cards) {
    const up = taken.some(({ c }) => c === card);
    element.classList.toggle('marked', up);
    element.ariaPressed = up ? 'true' : null;
  }
}

/**
 * Animates the deal, which starts with all cards in the stock. `landed` is called for each card
 * that arrives in a column, `done` at the end.
 */
export function dealCards(landed: () => void, done: () => void): void {
  clearTable();
  positions = cardPositions(currentGame());
  const { x, y } = spotOf('stock');
  layCards('once');
  const order = COLUMNS.flatMap((_, row) =>
    COLUMNS.slice(row).map((_, i) => currentGame().tab[row + i][row]),
  );
  for (const { c } of order) {
    const element = elementOf(c);
    moveTo(element, x, y);
    show(c, element, false);
    element.style.zIndex = String(90 - order.findIndex(each => each.c === c));
  }
  const lay = ({ c, up }: { c: string; up: boolean }) => {
    const element = elementOf(c);
    const at = positionOf(c);
    moveTo(element, at.x, at.y);
    element.style.zIndex = String(at.z);
    show(c, element, up);
    landed();
  };
  const dealt = [...cards.values()];
  order.forEach((card, k) => {
    // The player may have started another game meanwhile.
    setTimeout(() => dealt[0].isConnected && lay(card), 60 + 45 * k);
  });
  setTimeout(() => dealt[0].isConnected && done(), 60 + 45 * (order.length - 1) + 260);
}

export function highlight(pile?: string): void {
  for (const id of [...FOUNDATIONS, ...COLUMNS]) need(id).classList.toggle('target', id === pile);
}

export function shake(moved: string[]): void {
  for (const card of moved) {
    elementOf(card).animate(
      { translate: ['0', '-9px', '9px', '-6px', '6px', '0'] },
      { duration: 300, easing: 'ease-out' },
    );
  }
}

/** Lets the cards of the finished piles fly off the desk after a win, kings first. */
export function celebrate(): void {
  const layer = need('fxWin');
  layer.hidden = false;
  const order = [...'KQJT98765432A'].flatMap(rank =>
    currentGame().found.map(pile => pile.find(({ c }) => c[0] === rank)!.c),
  );
  order.forEach((card, k) => {
    const element = elementOf(card);
    const from = positionOf(card);
    const x = from.x + (2 * Math.random() - 1) * 900;
    const turn = (2 * Math.random() - 1) * 540;
    element.style.zIndex = String(3000 + k);
    element.animate(
      [
        { transform: `translate(${from.x}px, ${from.y}px)`, easing: 'cubic-bezier(.3,-.5,.7,.6)' },
        { transform: `translate(${x}px, ${1300 + Math.random() * 200}px) rotate(${turn}deg)` },
      ],
      { duration: 1600, delay: 35 * k, fill: 'forwards' },
    );
  });
  setTimeout(() => {
    layer.hidden = true;
  }, 3500);
}
