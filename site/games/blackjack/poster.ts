import type { Poster } from '../../lobby/poster.ts';

export const poster: Poster = {
  hue: 160,
  chroma: 0.12,
  picture: 'carduri/blackjack',
  rows: { carti: 1, multiplayer: 5 },
};
