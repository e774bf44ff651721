import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 195,
  chroma: 0.1,
  picture: 'carduri/roulette_us',
  rows: { ruleta: 2, multiplayer: 14 },
};
