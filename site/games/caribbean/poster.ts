import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 210,
  chroma: 0.11,
  picture: 'carduri/caribbean',
  rows: { poker: 10 },
};
