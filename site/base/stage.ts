import { need } from './dom.ts';

// Screens are designed for a stage of fixed size, which is scaled to the window. The page's first
// script sets the scale before the first paint and whenever the window changes.

/** A press becomes a drag when the pointer has moved this many screen pixels. */
export const DRAG_THRESHOLD = 7;

/** Returns the number of screen pixels per pixel of the stage. */
export const stageScale = (): number =>
  Number(getComputedStyle(document.documentElement).getPropertyValue('--scale')) || 1;

/** Converts a pointer's position to stage coordinates. */
export function toStage(event: { clientX: number; clientY: number }): { x: number; y: number } {
  const box = need('stage').getBoundingClientRect();
  const scale = stageScale();
  return { x: (event.clientX - box.left) / scale, y: (event.clientY - box.top) / scale };
}

/** Returns the centre of an element in stage coordinates. */
export function middle(element: Element): { x: number; y: number } {
  const { left, top, width, height } = element.getBoundingClientRect();
  return toStage({ clientX: left + width / 2, clientY: top + height / 2 });
}
