/*
 * Describes the solitaire poster for the lobby: its colour, picture and row.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 165,
  chroma: 0.11,
  picture: 'carduri/solitaire',
  rows: { carti: 8 },
};
