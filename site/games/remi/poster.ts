/*
 * Gives the lobby its constant settings for this game's poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 140,
  chroma: 0.13,
  picture: 'carduri/remi',
  rows: { remi: 1, multiplayer: 17 },
};
