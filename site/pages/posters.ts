import { GAMES } from '../../logic/games.ts';
import { pictureOf } from '../lobby/card-pictures.ts';
import type { Poster } from '../lobby/poster.ts';

const files = import.meta.glob<Poster>('../games/*/poster.ts', { eager: true, import: 'poster' });

/** The lobby card of each game, by game id. */
export const posters: Record<string, Poster> = Object.fromEntries(
  Object.entries(files).map(([path, poster]) => [path.split('/')[2], poster]),
);

/** Returns the address of a game's picture. */
export const gamePicture = (id: string): string => {
  const game = GAMES.find(each => each.id === id)!;
  return `/${pictureOf(game, posters[id]).src}`;
};
