/*
 * Gives the lobby this poster's colour values, picture and row number.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 58,
  chroma: 0.1,
  picture: 'carduri/legume',
  rows: { sloturi: 2 },
};
