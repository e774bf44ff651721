/*
 * Gives the lobby poster's hue and its number under `sloturi`.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 285,
  rows: { sloturi: 20 },
};
