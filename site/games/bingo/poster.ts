/*
 * Holds the fixed settings of a lobby poster, including two flags.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 325,
  drawn: true,
  saysMultiplayer: true,
  rows: { multiplayer: 12, societate: 8 },
};
