/*
 * Gives the lobby poster its hue and its `sloturi` entry.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 30,
  rows: { sloturi: 3 },
};
