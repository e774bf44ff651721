import type { Tint } from './colours.ts';

/** How the lobby shows a game: the poster.ts of its folder. */
export interface Poster extends Tint {
  /** Its picture below assets/; without one the card shows that of the catalogue. */
  picture?: string;
  /** A changed picture gets a new version, or caches would go on showing the old one. */
  version?: number;
  /** What the card says, where it is not the name of the catalogue. */
  title?: string;
  /** The whole card is one drawn picture with title and play button. */
  drawn?: true;
  /** Its picture already says that others play too. */
  saysMultiplayer?: true;
  /**
   * The categories in whose rows it stands, with its place there. Games without any follow behind
   * in the rows of their kind.
   */
  rows?: Partial<Record<Row, number>>;
}

export type Row =
  | ('sloturi' | 'poker' | 'ruleta' | 'carti' | 'table' | 'remi' | 'multiplayer')
  | ('zaruri' | 'societate' | 'biliard');
