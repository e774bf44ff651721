import { need } from './dom.ts';

// Screens are drawn on a stage of fixed size that is scaled to the window. The page's first
// script sets the scale before anything is painted and after every change of the window.

/** How many screen pixels a finger may tremble before a press becomes a drag. */
export const TREMBLE = 7;

/** How many screen pixels one stage point takes. */
export const stageScale = (): number =>
  Number(getComputedStyle(document.documentElement).getPropertyValue('--scale')) || 1;

/** Where on the stage a pointer is. */
export function toStage(event: { clientX: number; clientY: number }): { x: number; y: number } {
  const box = need('stage').getBoundingClientRect();
  const scale = stageScale();
  return { x: (event.clientX - box.left) / scale, y: (event.clientY - box.top) / scale };
}

/** The middle of an element on the stage. */
export function middle(element: Element): { x: number; y: number } {
  const { left, top, width, height } = element.getBoundingClientRect();
  return toStage({ clientX: left + width / 2, clientY: top + height / 2 });
}
