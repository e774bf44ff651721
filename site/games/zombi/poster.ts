import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 128,
  chroma: 0.14,
  picture: 'carduri/zombi',
  rows: { sloturi: 17 },
};
