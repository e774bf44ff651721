/*
 * Gives the lobby poster's colour, picture and number under `sloturi`.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 200,
  chroma: 0.11,
  picture: 'carduri/atlantis',
  rows: { sloturi: 8 },
};
