import { reducedMotion } from '../../base/motion.ts';
import { middle } from '../../base/stage.ts';
import type { Point } from './flight.ts';

// Cards in motion can't be pressed, because they pass over other cards and controls.

/**
 * Animates a card that is already at its final position, so that it seems to fly there from another
 * point.
 */
export function flyIn(card: HTMLElement, from: Point | undefined, delay = 0, ms = 360): void {
  if (!from || reducedMotion() || document.hidden) return;
  const to = middle(card);
  const away = `translate(${from.x - to.x}px, ${from.y - to.y}px)`;
  card.animate(
    [
      { transform: `${away} scale(0.85)`, opacity: 0, pointerEvents: 'none' },
      { transform: `${away} scale(0.9)`, opacity: 1, offset: 0.08 },
      { transform: 'scale(1.07)', offset: 0.82 },
      { transform: 'none', pointerEvents: 'none' },
    ],
    { duration: ms, delay, easing: 'cubic-bezier(.3,.7,.4,1)', fill: 'backwards' },
  );
}

/** Moves a card from its position to another point, where it is removed. */
export function flyAway(card: HTMLElement, to: Point, { ms = 500, scale = 0.35 } = {}): void {
  const from = middle(card);
  const away = `translate(${to.x - from.x}px, ${to.y - from.y}px) scale(${scale})`;
  card.style.pointerEvents = 'none';
  card.animate(
    [
      { opacity: 1, offset: 0.5 },
      { transform: away, opacity: 0 },
    ],
    {
      duration: reducedMotion() ? 1 : ms,
      easing: 'cubic-bezier(.5, 0, .8, .6)',
      fill: 'forwards',
    },
  );
  setTimeout(() => card.remove(), ms);
}
