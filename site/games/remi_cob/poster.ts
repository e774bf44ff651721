/*
 * Plain data for the lobby poster of `remi_cob`, without logic.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 175,
  chroma: 0.1,
  picture: 'carduri/remi_cob',
  rows: { remi: 4, multiplayer: 20 },
};
