/*
 * Sets the hue, picture and version of the poker tournament's poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 300,
  picture: 'carduri/turneu',
  version: 4,
};
