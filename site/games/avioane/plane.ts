/*
 * Draws a paper plane as an inline SVG. The shapes are defined once, pointing up in a box of 500
 * by 400, and a transform turns them into the wanted direction. The colour comes from the
 * surrounding CSS through currentColor.
 */
import { markup } from '../../base/dom.ts';

// Planes look hand-drawn: an outline filled with slanted pen strokes.

const OUTLINE =
  'M250 8C268 8 282 40 284 92L292 104 488 122C498 124 498 176 488 178L292 196 286 296 388 316C398 318 398 372 388 376L272 380 250 396 228 380 112 376C102 372 102 318 112 316L214 296 208 196 12 178C2 176 2 124 12 122L208 104 216 92C218 40 232 8 250 8Z';
const COCKPIT = 'M250 26C262 26 268 50 268 74L250 84 232 74C232 50 238 26 250 26Z';

/**
 * Rotation about the origin moves the drawing out of the view box, and the translation brings it
 * back. For d = 1 the nose at (250, 8) becomes (-8, 250) and then (392, 250), so it points right;
 * 2 is down and 3 is left.
 */
const TURNS = [
  '',
  'translate(400 0) rotate(90)',
  'translate(500 400) rotate(180)',
  'translate(0 500) rotate(-90)',
];

/**
 * Makes the pattern ids differ, because url(#id) is looked up in the whole document and several
 * planes can be on the page.
 */
let made = 0;

/**
 * Returns the SVG of a plane that points in direction `d` (0 to 3). One grid cell is 100 SVG units.
 */
export function planeEl(d = 0): Element {
  // A quarter turn swaps the sides, so odd directions need a box of 400 by 500.
  const [w, h] = d % 2 ? [400, 500] : [500, 400];
  const id = `pen${made++}`;
  return markup(`<svg class="plane" viewBox="0 0 ${w} ${h}" preserveAspectRatio="none" aria-hidden="true">
  <defs><pattern id="${id}" width="13" height="13" patternUnits="userSpaceOnUse" patternTransform="rotate(38)"><path d="M0 6H13" stroke="currentColor" stroke-width="3.4" stroke-opacity=".55"/></pattern></defs>
  <g transform="${TURNS[d]}" stroke="currentColor" stroke-linejoin="round">
    <path d="${OUTLINE}" fill="#ffffffb8" stroke="none"/>
    <path d="${OUTLINE}" fill="url(#${id})" stroke-width="8"/>
    <path d="${COCKPIT}" fill="#fff" stroke-width="6"/>
    <path d="M30 150H206M294 150H470M250 110V290M130 346H226M274 346H370" fill="none" stroke-width="4" stroke-opacity=".7"/>
  </g></svg>`) as unknown as Element;
}
