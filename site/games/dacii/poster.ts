/*
 * Gives the lobby poster its colour, picture and `sloturi` entry.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 350,
  chroma: 0.1,
  picture: 'carduri/dacii',
  rows: { sloturi: 6 },
};
