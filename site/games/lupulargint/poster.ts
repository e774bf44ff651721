/*
 * Gives the lobby the colour values and row number of this poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 255,
  chroma: 0.05,
  rows: { sloturi: 13 },
};
