import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 280,
  picture: 'carduri/pokerro',
  rows: { poker: 3, multiplayer: 2 },
};
