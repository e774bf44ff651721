import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 32,
  picture: 'carduri/sapte',
  rows: { sloturi: 23 },
};
