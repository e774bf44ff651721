import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 16,
  picture: 'carduri/samurai',
  rows: { sloturi: 12 },
};
