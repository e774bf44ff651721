import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 145,
  chroma: 0.13,
  rows: { multiplayer: 26, biliard: 2 },
};
