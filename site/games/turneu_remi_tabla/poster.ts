/*
 * Sets the hue, picture and version for the 'remi_tabla' tournament's poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 8,
  picture: 'carduri/turneu_remi_tabla',
  version: 3,
};
