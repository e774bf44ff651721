import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 285,
  picture: 'carduri/roulette',
  rows: { ruleta: 1, multiplayer: 13 },
};
