/*
 * Sets up the video poker machine with wild twos and gathers its functions and constants in
 * `DeucesWild`. `make` reads the settings with `cfgOf` and passes them to `makeVideoPoker`,
 * together with `MACHINE`, which carries the hand rules. The ten pays in `DEFAULTS` match the ten
 * entries of `HANDS`.
 */
import { rank, suit } from '../base/cards.ts';
import { GameError } from '../base/error.ts';
import { fieldOf } from '../base/input.ts';
import type { LogicContext, Settings } from '../base/records.ts';
import { isRedCard } from './cards.ts';
import { atLeast, betsOf, paysOf } from './config.ts';
import { evaluate, HANDS, isDeuce, suggestHold, winMask } from './deuces-hands.ts';
import { BETS } from './video-poker.facts.ts';
import { makeVideoPoker, newSession, type PokerConfig, ROMANIAN_ERRORS } from './video-poker.ts';

// Video poker with 52 cards, where every two counts as the card that gives the best hand.

const DEFAULTS = { pays: [1, 2, 2, 3, 5, 8, 10, 15, 200, 800], bets: BETS, maxGambleSteps: 5 };

/**
 * `game` names the settings section. A list of pays that doesn't have ten entries is ignored, and
 * a `maxGambleSteps` below 1 becomes 5. The jackpot values are 0 whatever the settings say.
 */
function cfgOf(settings: Settings, game = 'doiari'): PokerConfig {
  const section = fieldOf(settings, game);
  return {
    pays: paysOf(fieldOf(section, 'pays'), DEFAULTS.pays),
    bets: betsOf(fieldOf(section, 'bets'), DEFAULTS.bets),
    jackpotSeed: 0,
    jackpotRate: 0,
    maxGambleSteps: atLeast(1, fieldOf(section, 'maxGambleSteps'), DEFAULTS.maxGambleSteps),
  };
}

const MACHINE = { cards: 52, evaluate, winMask, suggestHold, errors: ROMANIAN_ERRORS };

const make = (ctx: LogicContext) => makeVideoPoker(MACHINE, cfgOf(ctx.settings, ctx.game), ctx);

export const DeucesWild = {
  make,
  newSession,
  evaluate,
  suggestHold,
  winMask,
  cfgOf,
  HANDS,
  DEFAULT_PAYS: DEFAULTS.pays,
  rank,
  suit,
  isDeuce,
  isRedCard,
  GameError,
};
