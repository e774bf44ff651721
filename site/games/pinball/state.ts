import { newTable } from '../../../logic/pinball/table.ts';

/** The page's one table; its game record is the truth that everything here shows. */
export const table = newTable(Math.random);

/** What the player chose and what the page knows about them. */
export const page = {
  stakes: [10, 50, 100, 500, 1000],
  stake: 50,
  best: 0,
  /** A start is on its way. */
  busy: false,
  /** The player is known, and stakes can be taken. */
  open: false,
};

/** Whether a game runs, its end-of-ball count included. */
export const running = (): boolean => table.S !== null && table.S.phase !== 'over';
