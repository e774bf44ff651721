/*
 * Describes this game's lobby poster: its colour and its rows.
 */
import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 35,
  chroma: 0.12,
  rows: { table: 1, multiplayer: 15 },
};
