/*
 * Describes this game's lobby poster: its hue, picture and row.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 310,
  picture: 'carduri/trio',
  rows: { poker: 9 },
};
