/*
 * Describes this game's lobby poster: its colour, picture and row.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 130,
  chroma: 0.11,
  picture: 'carduri/templul',
  rows: { sloturi: 9 },
};
