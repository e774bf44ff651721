/*
 * Gives the lobby this game's poster: hue, picture and row number.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 295,
  picture: 'carduri/vpoker',
  rows: { poker: 7 },
};
