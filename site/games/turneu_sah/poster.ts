/*
 * Sets the chess tournament poster's colour, picture, version and row entry.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 180,
  chroma: 0.1,
  picture: 'carduri/turneu_sah',
  version: 2,
  rows: { societate: 4 },
};
