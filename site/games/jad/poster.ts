/*
 * Gives the lobby the colour values and row number of this poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 162,
  chroma: 0.13,
  rows: { sloturi: 18 },
};
