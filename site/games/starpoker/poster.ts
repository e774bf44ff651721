/*
 * Describes the Video Poker poster for the lobby: hue, picture and row.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 265,
  picture: 'carduri/starpoker',
  rows: { poker: 1 },
};
