import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 10,
  rows: { zaruri: 1 },
};
