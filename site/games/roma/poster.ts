/*
 * Plain data for the lobby poster of `roma`, without logic.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 14,
  picture: 'carduri/roma',
  rows: { sloturi: 14 },
};
