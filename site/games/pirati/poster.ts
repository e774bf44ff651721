import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 25,
  picture: 'carduri/pirati',
  rows: { sloturi: 4 },
};
