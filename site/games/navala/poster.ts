/*
 * Gives the lobby this game's poster hue, picture and row numbers.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 245,
  picture: 'carduri/navala',
  rows: { multiplayer: 24, societate: 7 },
};
