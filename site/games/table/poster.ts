/*
 * Sets the colours and the row numbers of the lobby poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 40,
  chroma: 0.1,
  rows: { table: 2, multiplayer: 16 },
};
