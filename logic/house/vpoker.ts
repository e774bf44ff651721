import { rank, suit } from '../base/cards.ts';
import { GameError } from '../base/error.ts';
import { fieldOf } from '../base/input.ts';
import type { LogicContext, Settings } from '../base/records.ts';
import { isRedCard, JOKER } from './cards.ts';
import { atLeast, betsOf, paysOf } from './config.ts';
import { evalNatural, evaluate, HANDS, suggestHold, winMask } from './joker-hands.ts';
import { starpoker, vpoker } from './video-poker.facts.ts';
import { makeVideoPoker, newSession, type PokerConfig } from './video-poker.ts';

// Two video poker machines with the same hands, including a joker. In `vpoker`, all players share
// one jackpot; in `starpoker`, each player has their own.

const VARIANTS: Record<string, PokerConfig> = {
  vpoker: {
    ...vpoker.settings,
    maxGambleSteps: 5,
    jpHands: [7, 8],
    proportional: true,
  },
  starpoker: {
    ...starpoker.settings,
    jackpotSeed: 0,
    jpHands: [5, 6, 7, 8],
    proportional: false,
  },
};

/** Returns a machine's configuration, with the portal's settings applied. */
function cfgOf(settings: Settings, game = 'vpoker'): PokerConfig {
  const variant = Object.hasOwn(VARIANTS, game) ? VARIANTS[game] : undefined;
  if (!variant) throw new Error(`No video poker machine is called "${game}"`);
  const section = fieldOf(settings, game);
  return {
    ...variant,
    pays: paysOf(fieldOf(section, 'pays'), variant.pays),
    bets: betsOf(fieldOf(section, 'bets'), variant.bets),
    jackpotSeed: atLeast(0, fieldOf(section, 'jackpotSeed'), variant.jackpotSeed),
    jackpotRate: atLeast(0, fieldOf(section, 'jackpotRate'), variant.jackpotRate),
    maxGambleSteps: atLeast(1, fieldOf(section, 'maxGambleSteps'), variant.maxGambleSteps),
  };
}

const MACHINE = {
  cards: 53,
  evaluate,
  winMask,
  suggestHold,
  errors: {
    dealt: 'Alege cărțile și apasă DRAW.',
    notDealt: 'Apasă DEAL ca să împarți cărțile.',
  },
};

const make = (ctx: LogicContext) => makeVideoPoker(MACHINE, cfgOf(ctx.settings, ctx.game), ctx);

export const VPoker = {
  VARIANTS,
  make,
  newSession,
  evaluate,
  evalNatural,
  suggestHold,
  winMask,
  cfgOf,
  HANDS,
  DEFAULT_PAYS: vpoker.settings.pays,
  JOKER,
  rank,
  suit,
  isRedCard,
  GameError,
};
