/*
 * Gives the lobby poster its colour values and its number in the row `societate`.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 170,
  chroma: 0.12,
  rows: { societate: 2 },
};
