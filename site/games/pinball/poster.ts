import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 298,
  rows: { societate: 1 },
};
