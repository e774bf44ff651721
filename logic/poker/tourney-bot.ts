import type { Rnd } from '../base/chance.ts';
import { type Bet, raiseTo, type Situation, USUAL_STYLE } from './bot.ts';
import type { PokerSeat } from './records.ts';
import { isLive } from './seats.ts';

// How computer players bet in a tournament, where lost chips don't come back: few hands, and those
// with a raise. Whoever has little left pushes it in or waits.

/** In big blinds: below the one a first raise takes the whole stack, below the other a second. */
const SHORT = 10;
const MIDDLE = 20;
/** Whoever stays for that share of the stack plays for all of it. */
const PUSH = 0.3;

interface TourneySituation extends Situation {
  /** Against one other player before the flop, against all who are in from then on. */
  chance: number;
  preflop: boolean;
  /** Who else was dealt in. */
  others: PokerSeat[];
}

/** Undefined lets the hand go, or checks. */
type Choice = (situation: TourneySituation, nerve: number, rnd: Rnd) => Bet | undefined;

export function chooseTourneyBet(situation: TourneySituation, rnd: Rnd): Bet {
  const { preflop, currentBet, bb, toCall, maxTo, canCheck, style = USUAL_STYLE } = situation;
  const nerve = 0.1 * (style - USUAL_STYLE);
  let choose = preflop ? open : playOn;
  if (currentBet > bb) {
    if (toCall > PUSH * maxTo) choose = answerPush;
    else if (preflop) choose = answer;
  }
  return choose(situation, nerve, rnd) ?? (canCheck ? ['check'] : ['fold']);
}

const open: Choice = (situation, nerve, rnd) => {
  const { chance, others, bb, maxTo } = situation;
  const opponents = others.filter(isLive).length;
  if (chance < 0.51 + 0.018 * opponents - nerve) return undefined;
  return raiseTo(situation, maxTo < SHORT * bb ? maxTo : bb * (2.5 + rnd()));
};

const answer: Choice = (situation, nerve) => {
  const { chance, others, bb, currentBet, toCall, maxTo } = situation;
  const depth = maxTo / bb;
  // The more is at stake, the better is what the others hold; the last few chips can't wait.
  const doubt = Math.min(0.25, depth / 60) * (toCall / maxTo) - nerve;
  if (chance > 0.71 + doubt) return raiseTo(situation, depth < MIDDLE ? maxTo : 3 * currentBet);
  // Among the last players nearly every hand is raised.
  return chance > 0.62 - 0.16 / others.length + doubt ? ['call'] : undefined;
};

/** All or nothing, by what the others may hold. */
const answerPush: Choice = (situation, nerve) => {
  const { chance, preflop, others, bb, currentBet, toCall, maxTo, pot } = situation;
  const stayed = others.filter(other => isLive(other) && (other.allin || other.bet >= currentBet));
  // With which share of all hands does somebody do this? With more when there is little to lose and
  // few play, and with most of them whoever does it all the time. Who joins in has a good one.
  const depth = Math.min(currentBet, maxTo) / bb;
  const usual = preflop ? 0.08 + 10 / (depth * (others.length + 1)) : 0.05 + 1.2 / depth;
  const daring = Math.max(0, ...stayed.map(other => other.daring));
  const joined = preflop ? stayed.length - 1 : 0;
  const share = Math.min(1, (usual + 0.1 * daring) * 0.1 ** joined);

  // `chance` is against any hands. Against the best of them it shrinks, with a board far more.
  const won = chance * (preflop ? Math.cbrt(share) : share);
  const beyondReach = others.reduce((sum, { bet }) => sum + Math.max(0, bet - maxTo), 0);
  const price = toCall / (pot - beyondReach + toCall);
  const caution = others.length > 1 ? 0.06 : 0;
  if (won / (won + 1 - chance) < price + caution - nerve / 2) return undefined;
  return toCall < maxTo ? ['raise', maxTo] : ['call'];
};

const playOn: Choice = (situation, nerve, rnd) => {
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
