/*
 * Describes the lobby poster by colour, picture and its row.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 160,
  chroma: 0.11,
  picture: 'carduri/fazan',
  rows: { societate: 10 },
};
