import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 355,
  rows: { carti: 9 },
};
