import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 38,
  picture: 'carduri/septica',
  rows: { carti: 5, multiplayer: 9 },
};
