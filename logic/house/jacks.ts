import { rank, suit } from '../base/cards.ts';
import { deny, GameError } from '../base/error.ts';
import { fieldOf, numberOf } from '../base/input.ts';
import type { LogicContext, Settings } from '../base/records.ts';
import { isRedCard } from './cards.ts';
import { atLeast, betsOf, paysOf } from './config.ts';
import { evaluate, HANDS, suggestHold, winMask } from './jacks-hands.ts';
import {
  makeVideoPoker,
  newSession,
  type PokerConfig,
  ROMANIAN_ERRORS,
  type VideoPokerSession,
} from './video-poker.ts';

// Video poker with 52 cards. The player bets one to five coins of the same value; with five coins,
// a royal flush pays extra.

const DEFAULTS = {
  pays: [1, 2, 3, 4, 6, 9, 25, 50, 250],
  royal5: 800,
  denoms: [1, 2, 5, 10, 20, 50],
  maxGambleSteps: 5,
};
const COINS = [1, 2, 3, 4, 5];
const ROYAL = HANDS.length - 1;

interface CoinConfig extends PokerConfig {
  /** What a royal flush pays per coin if five coins were bet. */
  royal5: number;
  coins: number[];
  /** The coin values that the player can choose, in credits. */
  denoms: number[];
}

const ascending = (a: number, b: number) => a - b;

function cfgOf(settings: Settings, game = 'vpdeluxe'): CoinConfig {
  const section = fieldOf(settings, game);
  const denoms = betsOf(fieldOf(section, 'denoms'), DEFAULTS.denoms).sort(ascending);
  const bets = new Set(denoms.flatMap(denom => COINS.map(coins => coins * denom)));
  return {
    pays: paysOf(fieldOf(section, 'pays'), DEFAULTS.pays),
    royal5: atLeast(1, fieldOf(section, 'royal5'), DEFAULTS.royal5),
    coins: COINS,
    denoms,
    bets: [...bets].sort(ascending),
    jackpotSeed: 0,
    jackpotRate: 0,
    maxGambleSteps: atLeast(1, fieldOf(section, 'maxGambleSteps'), DEFAULTS.maxGambleSteps),
  };
}

function make(ctx: LogicContext) {
  const C = cfgOf(ctx.settings, ctx.game);

  function stake(request: unknown) {
    const bet = Math.floor(numberOf(fieldOf(request, 'bet')));
    const given = fieldOf(request, 'coins') ?? Math.min(COINS.length, bet);
    const coins = Math.floor(numberOf(given));
    if (!COINS.includes(coins)) deny('bad_bet', 'Numărul de monede trebuie să fie între 1 și 5.');
    if (!C.denoms.includes(bet / coins)) deny('bad_bet', 'Pariu invalid.');
    return { bet, coins };
  }

  const pays = (value: number, coins?: number) =>
    value === ROYAL && coins === COINS.length ? C.royal5 : C.pays[value];

  const machine = {
    cards: 52,
    evaluate,
    winMask,
    suggestHold,
    errors: ROMANIAN_ERRORS,
    stake,
    pays,
  };
  const game = makeVideoPoker(machine, C, ctx);
  return {
    ...game,
    view: (s: VideoPokerSession) => ({ ...game.view(s), coins: s.coins ?? COINS.length }),
  };
}

export const JacksOrBetter = {
  make,
  newSession: () => ({ ...newSession(), coins: COINS.length }),
  evaluate,
  suggestHold,
  winMask,
  cfgOf,
  HANDS,
  DEFAULT_PAYS: DEFAULTS.pays,
  ROYAL5: DEFAULTS.royal5,
  rank,
  suit,
  isRedCard,
  GameError,
};
