import { fieldOf } from '../../logic/base/input.ts';
import type { GameEntry } from '../../logic/portal/entry.ts';
import { scope } from '../base/scope.ts';
import type { Category } from './categories.ts';
import type { Poster } from './poster.ts';

declare module '../base/scope.ts' {
  interface PageScope {
    /**
     * Appearance of each game in the lobby, by game id. The page provides this list, because the
     * lobby can't import from the games' folders.
     */
    VESK_POSTERS?: Record<string, Poster>;
  }
}

const PLAIN: Poster = { hue: 300, chroma: 0.03 };

export const posterOf = (id: string): Poster =>
  (fieldOf(scope.VESK_POSTERS, id) as Poster) ?? PLAIN;

export const address = (picture: string, version = 1): string =>
  `assets/${picture}.webp?v=${version}`;

/** Whether a picture was made for the frame of the lobby's cards. */
const fitsFrame = (picture: string): boolean => picture.startsWith('carduri/');

export const cardPictures = (): string[] =>
  Object.values(scope.VESK_POSTERS ?? {}).flatMap(({ picture, version }) =>
    picture && fitsFrame(picture) ? address(picture, version) : [],
  );

interface Picture {
  src: string;
  /** Set for pictures that don't match the frame of the cards: only their upper part is shown. */
  fit?: 'upper';
}

export function pictureOf({ id, img = 'mystery' }: GameEntry, poster = posterOf(id)): Picture {
  const { picture = `menu/${img}`, version } = poster;
  const src = address(picture, version);
  return fitsFrame(picture) ? { src } : { src, fit: 'upper' };
}

export const drawnPicture = (id: string): string => `assets/menu/mc_${id}.webp?v=2`;

/** Returns the picture on a game's card. */
export const cardPicture = (game: GameEntry): string =>
  posterOf(game.id).drawn ? drawnPicture(game.id) : pictureOf(game).src;

export const tilePicture = (category: Category): string =>
  `assets/cat/${category.picture}.webp?v=1`;

/** Returns the mask that cuts out the part of the picture that seems to stand out of its frame. */
export const outlineOf = (category: Category): string =>
  `assets/cat/${category.picture}-outline.webp`;
