import { GameError } from '../base/error.ts';
import { own } from '../base/input.ts';
import type { LogicContext, Settings } from '../base/records.ts';
import { isRedCard, JOKER, rank, suit } from './cards.ts';
import { evalNatural, evaluate, HANDS, suggestHold, winMask } from './joker-hands.ts';
import { makeVideoPoker, newSession, type PokerConfig } from './video-poker.ts';

// Two machines with the same hands: one jackpot for all players, or a small one for each.

const BETS = [1, 2, 3, 5, 10, 20, 50, 100];
const DEFAULT_PAYS = [1, 2, 4, 6, 8, 25, 60, 150, 300];

const VARIANTS: Record<string, Omit<PokerConfig, 'bets'>> = {
  vpoker: {
    pays: DEFAULT_PAYS,
    jackpotSeed: 5000,
    jackpotRate: 0.01,
    jpHands: [7, 8],
    proportional: true,
    maxGambleSteps: 5,
  },
  starpoker: {
    pays: [1, 2, 4, 6, 8, 20, 60, 400, 250],
    jackpotSeed: 0,
    jackpotRate: 0.02,
    jpHands: [5, 6, 7, 8],
    proportional: false,
    maxGambleSteps: 7,
  },
};

const atLeast = (least: number, value: unknown, otherwise: number): number => {
  const number = typeof value === 'number' ? value : Number.NaN;
  return Number.isFinite(number) && number >= least ? number : otherwise;
};

/** A variant as the portal's settings change it. */
function cfgOf(settings: Settings, game = 'vpoker'): PokerConfig {
  const variant = Object.hasOwn(VARIANTS, game) ? VARIANTS[game] : undefined;
  if (!variant) throw new Error(`No video poker machine is called "${game}"`);
  const section = own(settings, game);
  const pays = own(section, 'pays');
  const bets = own(section, 'bets');
  return {
    ...variant,
    pays:
      Array.isArray(pays) && pays.length === HANDS.length
        ? pays.map(pay => atLeast(0, Number(pay), 0))
        : [...variant.pays],
    bets:
      Array.isArray(bets) && bets.length > 0 ? bets.map(Number).filter(bet => bet >= 1) : [...BETS],
    jackpotSeed: atLeast(0, own(section, 'jackpotSeed'), variant.jackpotSeed),
    jackpotRate: atLeast(0, own(section, 'jackpotRate'), variant.jackpotRate),
    maxGambleSteps: atLeast(1, own(section, 'maxGambleSteps'), variant.maxGambleSteps),
  };
}

const JOKER_HANDS = { cards: 53, evaluate, winMask, suggestHold };

const make = (ctx: LogicContext) => makeVideoPoker(JOKER_HANDS, cfgOf(ctx.settings, ctx.game), ctx);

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
  DEFAULT_PAYS,
  JOKER,
  rank,
  suit,
  isRedCard,
  GameError,
};
