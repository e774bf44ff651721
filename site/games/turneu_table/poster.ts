/*
 * Sets the colour, picture and version of the backgammon tournament's poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 30,
  chroma: 0.13,
  picture: 'carduri/turneu_table',
  version: 3,
};
