/*
 * Describes the lobby poster by hue, picture and row.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 268,
  picture: 'carduri/egipt',
  rows: { sloturi: 10 },
};
