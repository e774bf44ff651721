import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 255,
  picture: 'carduri/remi_tabla',
  rows: { remi: 3, multiplayer: 19 },
};
