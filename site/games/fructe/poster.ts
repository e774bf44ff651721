/*
 * Sets the hue, picture and row number for this game's lobby poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 28,
  picture: 'carduri/fructe',
  rows: { sloturi: 1 },
};
