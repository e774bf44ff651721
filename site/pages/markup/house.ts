import { TOAST, topbar } from './bar.ts';
import type { GamePage, GameRow } from './page.ts';

interface HouseRow extends GameRow {
  /** The bar's rules button, where it is not the usual one; '' leaves it out. */
  info?: string;
}

/** A machine or dealer of the house: top bar, the game's own table, one line for messages. */
export const housePage = ({ info, ...row }: HouseRow): GamePage => ({
  ...row,
  body: `${topbar(row.heading, { name: 'tTitle', limits: 'lvlTxt', info })}${row.markup ?? ''}${TOAST}`,
});
