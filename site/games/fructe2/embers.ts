/*
 * Fills the embers element once, on load, with 28 particles of random size, place and timing; with
 * reduced motion it adds none.
 */
import './embers.css';
import { byId, el } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';

// Animates glowing embers that rise from the lava.

const between = (low: number, high: number): number => low + Math.random() * (high - low);

function ember(): HTMLElement {
  const [size, rise] = [between(3, 9), between(7, 16)];
  const box = `left:${between(0, 1920)}px;width:${size}px;height:${size}px`;
  // The negative delay starts each animation partway through, so the embers do not all set off
  // together.
  return el('i', {
    style: `${box};--drift:${between(-80, 80)}px;animation-duration:${rise}s;animation-delay:${-between(0, 14)}s`,
  });
}

if (!reducedMotion()) byId('embers')?.append(...Array.from({ length: 28 }, ember));
