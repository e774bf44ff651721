import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 185,
  chroma: 0.1,
};
