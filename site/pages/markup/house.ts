import { TOAST, topbar } from './bar.ts';
import type { GamePage, GameRow } from './page.ts';

interface HouseRow extends GameRow {
  /** Replaces the rules button in the top bar; '' removes it. */
  info?: string;
}

/**
 * Returns the page of a single-player casino game: top bar, the game's own markup and short
 * messages.
 */
export const housePage = ({ info, ...row }: HouseRow): GamePage => ({
  ...row,
  body: `${topbar(row.heading, { name: 'tTitle', limits: 'lvlTxt', info })}${row.markup ?? ''}${TOAST}`,
});
