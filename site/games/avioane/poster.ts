/*
 * Gives the hue, picture and row entries of this game's lobby poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 240,
  picture: 'carduri/avioane',
  rows: { multiplayer: 23, societate: 6 },
};
