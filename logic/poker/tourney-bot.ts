import type { Rnd } from '../base/chance.ts';
import { type Bet, raiseTo, type Situation, USUAL_STYLE } from './bot.ts';
import type { PokerSeat } from './records.ts';
import { isLive } from './seats.ts';

// Betting decisions of computer players in tournaments, where lost chips can't be replaced. They
// play few hands, and those mostly with a raise. With few chips left, they go all-in or fold.

/**
 * Stack sizes in big blinds. With less than `SHORT`, computer players raise only all-in. With less
 * than `MIDDLE`, they re-raise only all-in.
 */
const SHORT = 10;
const MIDDLE = 20;
/** If a call costs more than this share of the stack, the player goes all-in or folds. */
const ALL_IN_SHARE = 0.3;

interface TourneySituation extends Situation {
  /** Chance to win: before the flop against one opponent, later against all remaining ones. */
  chance: number;
  preflop: boolean;
  /** The other players who were dealt cards in this hand. */
  others: PokerSeat[];
}

/** Chooses a bet. Undefined means: check if possible, otherwise fold. */
type Choice = (situation: TourneySituation, nerve: number, rnd: Rnd) => Bet | undefined;

export function chooseTourneyBet(situation: TourneySituation, rnd: Rnd): Bet {
  const { preflop, currentBet, bb, toCall, maxTo, canCheck, style = USUAL_STYLE } = situation;
  const nerve = 0.1 * (style - USUAL_STYLE);
  let choose = preflop ? openPot : afterFlop;
  if (currentBet > bb) {
    if (toCall > ALL_IN_SHARE * maxTo) choose = answerAllIn;
    else if (preflop) choose = answerRaise;
  }
  return choose(situation, nerve, rnd) ?? (canCheck ? ['check'] : ['fold']);
}

const openPot: Choice = (situation, nerve, rnd) => {
  const { chance, others, bb, maxTo } = situation;
  const opponents = others.filter(isLive).length;
  if (chance < 0.51 + 0.018 * opponents - nerve) return undefined;
  return raiseTo(situation, maxTo < SHORT * bb ? maxTo : bb * (2.5 + rnd()));
};

const answerRaise: Choice = (situation, nerve) => {
  const { chance, others, bb, currentBet, toCall, maxTo } = situation;
  const depth = maxTo / bb;
  // The larger the stack and the price of a call, the better the chance must be, because opponents
  // risk much only with good hands.
  const doubt = Math.min(0.25, depth / 60) * (toCall / maxTo) - nerve;
  if (chance > 0.71 + doubt) return raiseTo(situation, depth < MIDDLE ? maxTo : 3 * currentBet);
  // With few players left, opponents raise with almost every hand, so a weaker hand is enough for a
  // call.
  return chance > 0.62 - 0.16 / others.length + doubt ? ['call'] : undefined;
};

/** Chooses between all-in and fold, depending on which hands the opponents are likely to have. */
const answerAllIn: Choice = (situation, nerve) => {
  const { chance, preflop, others, bb, currentBet, toCall, maxTo, pot } = situation;
  const stayed = others.filter(other => isLive(other) && (other.allin || other.bet >= currentBet));
  // Estimate the share of all hands with which an opponent would bet this much. It is larger if the
  // opponent has little to lose, has few opponents or often bets like this. Every further player
  // who matched the bet has a much better hand.
  const depth = Math.min(currentBet, maxTo) / bb;
  const usual = preflop ? 0.08 + 10 / (depth * (others.length + 1)) : 0.05 + 1.2 / depth;
  const daring = Math.max(0, ...stayed.map(other => other.daring));
  const joined = preflop ? stayed.length - 1 : 0;
  const share = Math.min(1, (usual + 0.1 * daring) * 0.1 ** joined);

  // `chance` assumes random opposing hands. Against good hands it is lower, especially after the
  // flop.
  const won = chance * (preflop ? Math.cbrt(share) : share);
  const beyondReach = others.reduce((sum, { bet }) => sum + Math.max(0, bet - maxTo), 0);
  const price = toCall / (pot - beyondReach + toCall);
  const caution = others.length > 1 ? 0.06 : 0;
  if (won / (won + 1 - chance) < price + caution - nerve / 2) return undefined;
  return toCall < maxTo ? ['raise', maxTo] : ['call'];
};

const afterFlop: Choice = (situation, nerve, rnd) => {
  const { chance, others, canCheck, currentBet, toCall, maxTo, pot } = situation;
  const opponents = others.filter(isLive).length;
  if (canCheck) {
    const ahead = chance > 1 / (opponents + 1) + 0.17 - nerve;
    const bluff = opponents < 3 ? 0.2 + 2 * nerve : 0;
    return rnd() < (ahead ? 0.8 : bluff)
      ? raiseTo(situation, pot * (0.4 + 0.4 * rnd()))
      : undefined;
  }
  if (chance > 0.9 && rnd() < 0.7) return raiseTo(situation, 2.5 * currentBet + 0.3 * pot);
  const price = toCall / (pot + toCall);
  return chance > price + 0.08 + 0.4 * (toCall / maxTo) - nerve ? ['call'] : undefined;
};
