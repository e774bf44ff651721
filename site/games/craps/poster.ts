/*
 * Gives the lobby poster its hue, chroma and `zaruri` entry.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 150,
  chroma: 0.13,
  rows: { zaruri: 2 },
};
