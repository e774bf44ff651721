/*
 * Plain data for the lobby poster of `remiro`, without logic.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 18,
  picture: 'carduri/remiro',
  version: 2,
  saysMultiplayer: true,
  rows: { remi: 2, multiplayer: 18 },
};
