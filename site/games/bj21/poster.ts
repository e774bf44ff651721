import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 315,
  rows: { carti: 2, multiplayer: 6 },
};
