import './pile.css';
import { byId, el } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { setText } from '../../base/text.ts';

// Shows the cards guessed in this gamble as a pile to the left of the next card.

let cards: string[] = [];

/**
 * Returns the pile that contains the card to guess. Creates it on the first call, and moves the
 * history below the colour buttons.
 */
function pileAround(card: HTMLElement): HTMLElement {
  const known = card.parentElement;
  if (known?.id === 'gStackBox') return known;
  const pile = el('div', { id: 'gStackBox' });
  card.before(pile);
  pile.append(card);
  lineUpHistory();
  return pile;
}

function lineUpHistory(): void {
  const tray = document.querySelector('#gamble :is(.gtray, .vgTray)');
  if (!tray) return;
  tray.classList.add('gLine');
  setText(tray.querySelector('.glab, .vgLab'), 'ISTORIC DUBLAJE');
  document.querySelector('#gamble :is(.gchoice, .vgChoice)')?.after(tray);
}

/**
 * Returns the distance between neighbouring cards: a quarter of a card, or less if there are many.
 */
const stepFor = (width: number): number =>
  cards.length > 3 ? Math.max(28, Math.floor((0.9 * width) / cards.length)) : Math.round(width / 4);

function render(fresh = false): void {
  const card = byId('gCardBox');
  if (!card) return;
  const pile = pileAround(card);
  const [width, height] = [card.offsetWidth || 330, card.offsetHeight || 470];
  const step = stepFor(width);
  Object.assign(pile.style, { width: `${width}px`, height: `${height}px` });

  const guessed = cards.map((picture, i) => {
    const steps = cards.length - i;
    const size = `left:${-step * steps}px;width:${width}px;height:${height}px`;
    const img = el('img', { class: 'guessed', src: picture, alt: '', style: size });
    img.style.borderRadius = getComputedStyle(card).borderRadius;
    if (fresh && steps === 1) img.classList.add('fresh');
    return img;
  });
  for (const old of pile.querySelectorAll('.guessed')) old.remove();
  card.before(...guessed);
}

function reset(): void {
  cards = [];
  render();
}

function push(picture?: string): void {
  if (picture) cards.push(picture);
  render(Boolean(picture));
}

export const GambleStack = { reset, push, render };

declare module '../../base/scope.ts' {
  interface PageScope {
    GambleStack?: typeof GambleStack;
  }
}
scope.GambleStack = GambleStack;
