import { DT, FRAME } from './physics.ts';
import { ballsOf, game } from './snooker/match.ts';
import { geo, inD, isColor, isRed, kind, NAME, simulate, VAL, validCue } from './snooker/table.ts';
import { targets } from './snooker/targets.ts';

/** Snooker: the table, the rules and the computer player. */
export const SnookerEngine = {
  Game: game,
  simulate,
  targets,
  validCue,
  kind,
  VAL,
  NAME,
  isRed,
  isColor,
  inD,
  geo,
  FRAME,
  DT,
  ballsOf,
};
