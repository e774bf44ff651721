/*
 * Sets the colour, picture and row entry of the 'vampir' poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 325,
  chroma: 0.12,
  picture: 'carduri/vampir',
  rows: { sloturi: 16 },
};
