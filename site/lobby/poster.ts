import type { Tint } from './colours.ts';

/** Appearance of a game in the lobby, defined by `poster.ts` in the game's folder. */
export interface Poster extends Tint {
  /** Path of the picture below assets/; by default, the card shows the catalogue's picture. */
  picture?: string;
  /**
   * Version of the picture. Increase it with each change; otherwise, browsers keep showing the old
   * picture from their cache.
   */
  version?: number;
  /** Title on the card, if it differs from the name in the catalogue. */
  title?: string;
  /** The card is a single picture that already contains title and play button. */
  drawn?: true;
  /** The picture already contains the word "multiplayer", so the card gets no label for it. */
  saysMultiplayer?: true;
  /**
   * Categories that show the game, with its position in each. Games without this field come last in
   * the categories that match their type.
   */
  rows?: Partial<Record<Row, number>>;
}

export type Row =
  | ('sloturi' | 'poker' | 'ruleta' | 'carti' | 'table' | 'remi' | 'multiplayer')
  | ('zaruri' | 'societate' | 'biliard');
