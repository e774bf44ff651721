/*
 * Gathers the rummy rules and matches in one object, from which callers get the classic game
 * directly or another variant through `forVariant`, together with the same helpers.
 */
import { type RemiGame, remiGame, type Variant } from './remi/match.ts';
import { fits, handPts, MIN_OPEN, meld } from './remi/melds.ts';
import { bestPlan, findMelds } from './remi/plan.ts';
import { closingDiscard, partition } from './remi/split.ts';
import { COLORS, colorOf, isPrintedJoker, numberOf } from './tiles.ts';

const helpers = {
  meld,
  findMelds,
  bestPlan,
  fits,
  handPts,
  partition,
  closingDiscard,
  JOKER: isPrintedJoker,
  col: colorOf,
  num: numberOf,
  COLORS,
  MIN_OPEN,
};

const classic = remiGame('remi');
/**
 * A variant that isn't listed here gets the classic game without an error, so a new one has to be
 * added.
 */
const isVariant = (value: unknown): value is Variant =>
  value === 'tabla' || value === 'cob' || value === 'ro';

/** Rummy in four variants: the rules of melds, the matches and the computer player. */
export const RemiEngine = {
  ...helpers,
  Game: classic,
  forVariant: (variant: unknown): { Game: RemiGame } & typeof helpers => ({
    ...helpers,
    Game: isVariant(variant) ? remiGame(variant) : classic,
  }),
};
