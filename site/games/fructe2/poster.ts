/*
 * Sets the hue, picture and row number for this game's lobby poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 340,
  picture: 'carduri/fructe2',
  rows: { sloturi: 22 },
};
