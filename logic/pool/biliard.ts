import { botShot } from './biliard/computer.ts';
import { ballsOf, cleared, game } from './biliard/match.ts';
import { geo, kind, simulate, validCue } from './biliard/table.ts';
import { targets } from './biliard/targets.ts';
import { DT, FRAME } from './physics.ts';

/** Eight-ball: the table, the rules and the computer player. */
export const BiliardEngine = {
  Game: game,
  simulate,
  targets,
  validCue,
  kind,
  geo,
  FRAME,
  DT,
  ballsOf,
  cleared,
  botShot,
};
