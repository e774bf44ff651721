import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 190,
  chroma: 0.1,
  picture: 'carduri/pirati2',
  rows: { sloturi: 15 },
};
