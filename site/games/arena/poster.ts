/*
 * Gives the lobby poster's hue, display flags and number under `societate`.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 278,
  drawn: true,
  saysMultiplayer: true,
  rows: { societate: 9 },
};
