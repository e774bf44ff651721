import { allHome, apply, pips, START, single, target } from './table/board.ts';
import { game } from './table/match.ts';
import { sequences } from './table/plays.ts';
import { botPick } from './table/think.ts';

/** Backgammon, as a single hand or a match of several: rules, match and computer player. */
export const TableEngine = {
  Game: game,
  single,
  apply,
  sequences,
  target,
  allHome,
  pips,
  botPick,
  START,
};
