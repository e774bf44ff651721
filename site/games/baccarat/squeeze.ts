import { el } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { showFace } from '../../screens/cards/card.ts';

const MS = 1000;
/**
 * How much of the card is uncovered at which part of the animation: for a while only the edge, then
 * everything.
 */
const LIFT: [offset: number, lifted: number][] = [
  [0, 0],
  [0.35, 0.2],
  [0.6, 0.3],
  [0.72, 0.3],
  [1, 1],
];

/** Uncovers a card slowly from its edge, as players do to build up suspense. */
export async function squeeze(card: HTMLElement, text: string): Promise<void> {
  showFace(card, text);
  if (reducedMotion()) return;
  // The lid clips the card's back. It moves up, and the back inside it moves down by the same
  // distance: the back seems to stay in place while its lower part disappears. Only transforms
  // change, so the browser needn't repaint.
  const back = el('i');
  const fold = el('b');
  const lid = el('i', { class: 'lid' }, back);
  card.append(lid, fold);
  const move = (thing: HTMLElement, way: (lifted: number) => string) =>
    thing.animate(
      LIFT.map(([offset, lifted]) => ({ offset, transform: `translateY(${way(lifted)})` })),
      { duration: MS, easing: 'linear', fill: 'forwards' },
    ).finished;
  await Promise.allSettled([
    move(lid, lifted => `${-100 * lifted}%`),
    move(back, lifted => `${100 * lifted}%`),
    move(fold, lifted => `${-100 * lifted}%`),
  ]);
  lid.remove();
  fold.remove();
}
