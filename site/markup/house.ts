import { TOAST, topbar } from './bar.ts';
import type { GamePage, GameRow } from './page.ts';

/** A machine or dealer of the house: top bar, the game's own table, one line for messages. */
export const housePage = (row: GameRow): GamePage => ({
  ...row,
  texts: ['site/house', ...(row.texts ?? [])],
  body: `${topbar(row.heading, 'lvlTxt')}${row.markup ?? ''}${TOAST}`,
});
