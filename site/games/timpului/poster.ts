/*
 * Describes this game's lobby poster: its colour, picture and row.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 52,
  chroma: 0.11,
  picture: 'carduri/timpului',
  rows: { sloturi: 11 },
};
