import {
  ADJ,
  inMill,
  MILLS,
  millsAt,
  PIECES,
  phaseOf,
  steps,
  takeable,
  total,
  XY,
} from './moara/board.ts';
import { fromView, game } from './moara/match.ts';
import { advise, botPick, botPickTake } from './moara/think.ts';

/** Nine men's morris: the rules, the match and the computer player. */
export const MoaraEngine = {
  Game: game,
  XY,
  MILLS,
  ADJ,
  PIECES,
  steps,
  takeable,
  phaseOf,
  inMill,
  millsAt,
  total,
  botPick,
  botPickTake,
  advise,
  fromView,
};
