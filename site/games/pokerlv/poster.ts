import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 318,
  picture: 'carduri/pokerlv',
  rows: { poker: 4, multiplayer: 3 },
};
