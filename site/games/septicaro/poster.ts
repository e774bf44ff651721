import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 22,
  chroma: 0.13,
  picture: 'carduri/septicaro',
  title: 'Șeptică românească',
  rows: { carti: 4, multiplayer: 8 },
};
