/*
 * Sets the colour, picture and row entry of the 'vikingi' poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 240,
  chroma: 0.07,
  picture: 'carduri/vikingi',
  rows: { sloturi: 7 },
};
