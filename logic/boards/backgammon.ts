import { allHome, apply, pips, START, single, target } from './backgammon/board.ts';
import { game } from './backgammon/match.ts';
import { sequences } from './backgammon/plays.ts';
import { botPick } from './backgammon/think.ts';

/**
 * Backgammon, as a single hand or as a match to several points: rules, match and computer player.
 */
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
