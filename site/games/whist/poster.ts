import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 264,
  picture: 'menu/lx_whist',
  rows: { carti: 6, multiplayer: 10 },
};
