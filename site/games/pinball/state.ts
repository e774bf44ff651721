import { newTable } from '../../../logic/pinball/table.ts';

/** The page's only pinball table. Everything on the screen is drawn from its state. */
export const table = newTable(Math.random);

/** The stakes on offer, the player's stake and best score, and whether a game can be started. */
export const page = {
  stakes: [10, 50, 100, 500, 1000],
  stake: 50,
  best: 0,
  /** A request to start a game is pending. */
  busy: false,
  /** The player's profile is loaded, so a game can be started. */
  open: false,
};

/** Returns whether a game is running, including the bonus count after each ball. */
export const running = (): boolean => table.S !== null && table.S.phase !== 'over';
