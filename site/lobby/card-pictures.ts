import { fieldOf } from '../../logic/base/input.ts';
import type { GameEntry } from '../../logic/portal/entry.ts';
import { scope } from '../base/scope.ts';
import type { Category } from './categories.ts';
import type { Poster } from './poster.ts';

declare module '../base/scope.ts' {
  interface PageScope {
    /** By game id. The page brings them: they stand in the games' folders, above the lobby. */
    VESK_POSTERS?: Record<string, Poster>;
  }
}

const PLAIN: Poster = { hue: 300, chroma: 0.03 };

export const posterOf = (id: string): Poster =>
  (fieldOf(scope.VESK_POSTERS, id) as Poster) ?? PLAIN;

export const address = (picture: string, version = 1): string =>
  `assets/${picture}.webp?v=${version}`;

/** Pictures that were made for the cards' own frame. */
const fits = (picture: string): boolean => picture.startsWith('carduri/');

export const cardPictures = (): string[] =>
  Object.values(scope.VESK_POSTERS ?? {}).flatMap(({ picture, version }) =>
    picture && fits(picture) ? address(picture, version) : [],
  );

interface Picture {
  src: string;
  /** Made for another frame, it shows its upper part. */
  fit?: 'upper';
}

export function pictureOf({ id, img = 'mystery' }: GameEntry, poster = posterOf(id)): Picture {
  const { picture = `menu/${img}`, version } = poster;
  const src = address(picture, version);
  return fits(picture) ? { src } : { src, fit: 'upper' };
}

export const drawnPicture = (id: string): string => `assets/menu/mc_${id}.webp?v=2`;

/** What the card of a game shows. */
export const cardPicture = (game: GameEntry): string =>
  posterOf(game.id).drawn ? drawnPicture(game.id) : pictureOf(game).src;

export const tilePicture = (category: Category): string =>
  `assets/cat/${category.picture}.webp?v=1`;

/** The form of what stands out of its frame. */
export const outlineOf = (category: Category): string =>
  `assets/cat/${category.picture}-outline.webp`;
