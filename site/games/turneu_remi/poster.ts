/*
 * Sets the colour, picture and version of the 'remi' tournament's poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 148,
  chroma: 0.13,
  picture: 'carduri/turneu_remi',
  version: 3,
};
