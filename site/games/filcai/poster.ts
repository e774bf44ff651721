/*
 * Sets the colour values, picture and row numbers for this game's lobby poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 70,
  chroma: 0.09,
  picture: 'carduri/filcai',
  rows: { carti: 7, multiplayer: 11 },
};
