/*
 * Holds the fixed colour and row settings of a lobby poster.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 235,
  chroma: 0.12,
  rows: { multiplayer: 25, biliard: 1 },
};
