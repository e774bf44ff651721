import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 60,
  chroma: 0.08,
  picture: 'carduri/sah',
  version: 2,
  rows: { multiplayer: 21, societate: 3 },
};
