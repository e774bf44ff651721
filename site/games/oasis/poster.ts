/*
 * Gives the lobby poster its hue, picture and number in `poker`.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 55,
  picture: 'carduri/oasis',
  rows: { poker: 11 },
};
