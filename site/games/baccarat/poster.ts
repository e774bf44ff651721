/*
 * Gives the hue, picture and row entries of this game's lobby poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 5,
  picture: 'carduri/baccarat',
  rows: { carti: 3, multiplayer: 7 },
};
