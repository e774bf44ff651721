/*
 * Describes the lobby poster by colour, picture and its `poker` row.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 158,
  chroma: 0.12,
  picture: 'carduri/doiari',
  rows: { poker: 8 },
};
