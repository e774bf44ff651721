import { game } from './remi101/match.ts';
import { findPairs, fitsMeld, meld, OPEN, PAIRS, pair } from './remi101/melds.ts';
import { faceVal, isWild, okeyOf, rep } from './remi101/okey.ts';
import { bestPlan, findMelds } from './remi101/plan.ts';
import { COLORS, colorOf, isPrintedJoker, numberOf } from './tiles.ts';

/**
 * Rummy in which players need 101 points to open. In each hand, the turned-up tile determines the
 * joker.
 */
export const Remi101Engine = {
  Game: game,
  rep,
  isWild,
  isFalse: isPrintedJoker,
  faceVal,
  okeyOf,
  rawCol: colorOf,
  rawNum: numberOf,
  meld,
  pair,
  fitsMeld,
  findPairs,
  findMelds,
  bestPlan,
  COLORS,
  OPEN,
  PAIRS,
};
