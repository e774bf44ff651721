/*
 * Gives the lobby poster its colour values and number in `sloturi`.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 225,
  chroma: 0.12,
  rows: { sloturi: 5 },
};
