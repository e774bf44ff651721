import { need } from '../../../base/dom.ts';
import { reducedMotion } from '../../../base/motion.ts';
import { middle, stageScale } from '../../../base/stage.ts';
import { backView } from './tile.ts';

/** A point on the stage. */
export interface Point {
  x: number;
  y: number;
}

const FLIGHT_MS = 340;
const EASE = 'cubic-bezier(0.25, 0.7, 0.3, 1)';

/**
 * Animates an element from another point to the position where it already is. It can't be pressed
 * on the way, because it may pass over another control.
 */
export function arrive(element: HTMLElement, from: Point | undefined, delay = 0): void {
  if (!from || reducedMotion()) return;
  const to = middle(element);
  const start = `translate(${from.x - to.x}px, ${from.y - to.y}px) scale(0.8)`;
  const way = { transform: [start, 'none'], pointerEvents: ['none', 'none'] };
  element.animate(way, {
    duration: FLIGHT_MS,
    delay,
    easing: EASE,
    fill: 'backwards',
  });
}

/** Animates a face-down tile from one point to another, then removes it. */
export function fly(from: Point, to: Point): void {
  if (reducedMotion() || document.hidden) return;
  const tile = backView();
  tile.classList.add('flying');
  need('stage').append(tile);
  const half = tile.offsetWidth / 2;
  const at = ({ x, y }: Point) => `translate(${x - half}px, ${y - half}px)`;
  const flight = tile.animate(
    [{ transform: at(from) }, { transform: at(to), opacity: 1 }, { transform: at(to), opacity: 0 }],
    { duration: 1.4 * FLIGHT_MS, easing: EASE },
  );
  flight.onfinish = () => tile.remove();
}

/** Returns how far a pointer has moved, in stage pixels. */
export const travelled = (start: PointerEvent, now: PointerEvent): Point => {
  const scale = stageScale();
  return { x: (now.clientX - start.clientX) / scale, y: (now.clientY - start.clientY) / scale };
};
