/*
 * Bundles the functions of the modules under `sah/` into one object, through which the tests reach
 * them.
 */
import { game } from './sah/match.ts';
import { parseFen, START, sqName, sqOf, toFen } from './sah/position.ts';
import {
  attacked,
  evaluate,
  inCheck,
  insufficient,
  legal,
  make,
  san,
  status,
} from './sah/rules.ts';
import { advise, botMove, botMoveLv } from './sah/think.ts';
import { VAL } from './sah/values.ts';

/** Chess: the rules, the match and the computer player. */
export const SahEngine = {
  Game: game,
  START,
  VAL,
  parseFen,
  toFen,
  // The FEN alone is enough, as it holds the whole position with its counters.
  fromView: ({ fen }: { fen: string }) => parseFen(fen),
  sqName,
  sqOf,
  legal,
  make,
  san,
  inCheck,
  attacked,
  status,
  insufficient,
  evaluate,
  botMove,
  botMoveLv,
  advise,
};
