import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 25,
  picture: 'carduri/poker',
  rows: { poker: 5, multiplayer: 1 },
};
