import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 62,
  chroma: 0.12,
  picture: 'carduri/remi101',
  version: 2,
  saysMultiplayer: true,
};
