/*
 * Describes the lobby poster, which has entries in two rows.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 62,
  chroma: 0.13,
  picture: 'carduri/draw',
  rows: { poker: 6, multiplayer: 4 },
};
