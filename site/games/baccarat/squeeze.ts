import { el } from '../../base/dom.ts';
import { calm } from '../../base/motion.ts';
import { showFace } from '../../screens/cards/card.ts';

const MS = 1000;
/** How far the back is lifted at which part of the time: a long look at the edge, then all of it. */
const LIFT: [offset: number, lifted: number][] = [
  [0, 0],
  [0.35, 0.2],
  [0.6, 0.3],
  [0.72, 0.3],
  [1, 1],
];

/** Lifts a card's back from its edge, slowly, as players do who want to feel the number come. */
export async function squeeze(card: HTMLElement, text: string): Promise<void> {
  showFace(card, text);
  if (calm()) return;
  // A window that moves up while the picture in it stays: no frame is painted anew.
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
