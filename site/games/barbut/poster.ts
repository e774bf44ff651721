/*
 * Holds the fixed colour and row settings of a lobby poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 50,
  chroma: 0.1,
  rows: { zaruri: 3 },
};
