import type { Rnd } from '../base/chance.ts';
import { type Bet, raiseTo, type Situation } from './bot.ts';

// How computer players bet in a tournament, where lost chips don't come back: few hands, and those
// with a raise. Whoever has little left pushes it in or waits.

/** In big blinds: below the one a first raise takes the whole stack, below the other a second. */
const SHORT = 10;
const MIDDLE = 20;

interface TourneySituation extends Situation {
  /** Against one other player before the flop, against all who are in from then on. */
  chance: number;
  preflop: boolean;
  /** How many others are in the hand. */
  opponents: number;
}

/** Undefined lets the hand go, or checks. */
type Choice = (situation: TourneySituation, nerve: number, rnd: Rnd) => Bet | undefined;

export function chooseTourneyBet(situation: TourneySituation, rnd: Rnd): Bet {
  const { preflop, currentBet, bb, canCheck, style = 0.5 } = situation;
  const nerve = 0.1 * (style - 0.5);
  const choose = !preflop ? playOn : currentBet > bb ? answer : open;
  return choose(situation, nerve, rnd) ?? (canCheck ? ['check'] : ['fold']);
}

const open: Choice = (situation, nerve, rnd) => {
  const { chance, opponents, bb, maxTo } = situation;
  if (chance < 0.51 + 0.018 * opponents - nerve) return undefined;
  return raiseTo(situation, maxTo < SHORT * bb ? maxTo : bb * (2.5 + rnd()));
};

const answer: Choice = (situation, nerve) => {
  const { chance, bb, currentBet, toCall, maxTo } = situation;
  const depth = maxTo / bb;
  // The more is at stake, the better is what the others hold; the last few chips can't wait.
  const doubt = Math.min(0.25, depth / 60) * (toCall / maxTo) - nerve;
  if (chance > 0.71 + doubt) return raiseTo(situation, depth < MIDDLE ? maxTo : 3 * currentBet);
  return chance > 0.6 + doubt ? ['call'] : undefined;
};

const playOn: Choice = (situation, nerve, rnd) => {
  const { chance, opponents, canCheck, currentBet, toCall, maxTo, pot } = situation;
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
