/*
 * Gives the lobby this poster's hue, picture and row numbers.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 60,
  picture: 'carduri/moara',
  rows: { multiplayer: 22, societate: 5 },
};
