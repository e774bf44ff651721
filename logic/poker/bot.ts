import type { Rnd } from '../base/chance.ts';
import { drawEquity, equity } from './equity.ts';
import { planDraw } from './rating.ts';
import type { BetOptions, HandState, PokerSeat } from './records.ts';

// Betting decisions of computer players, based on their chance to win, the cost of a call and their
// playing style.

const TRIALS = { early: 120, late: 160 };
export const USUAL_STYLE = 0.5;

export type Bet = [action: 'fold' | 'check' | 'call' | 'raise', to?: number];

export interface Situation extends BetOptions {
  sb: number;
  bb: number;
  /** Chance to win, from 0 to 1. */
  chance: number;
  style?: number;
}

/** Estimates the player's chance to win against this number of opponents. */
export function chanceOf(
  { hole }: PokerSeat,
  { board, stage }: HandState,
  opponents: number,
  rnd: Rnd,
): number {
  if (hole.length === 5) {
    const exchanged = stage === 'preflop' ? planDraw(hole) : [];
    return drawEquity(hole, exchanged, opponents, TRIALS.early, rnd);
  }
  return equity(hole, board, opponents, board.length ? TRIALS.late : TRIALS.early, rnd);
}

/**
 * Returns a raise of about this amount: brings it within the limits and rounds it to a multiple of
 * the small blind.
 */
export function raiseTo({ minTo, maxTo, sb }: Situation, amount: number): Bet {
  const to = Math.round(Math.min(maxTo, Math.max(minTo, amount)) / sb) * sb;
  // A raise that would leave the player almost no chips becomes an all-in.
  return ['raise', to >= maxTo * 0.9 ? maxTo : to];
}

export function chooseBet(situation: Situation, rnd: Rnd): Bet {
  const { chance, style = USUAL_STYLE, bb } = situation;
  const { toCall, canCheck, canRaise, maxTo, pot, currentBet } = situation;
  const mood = rnd();
  const strong = chance > 0.62 - 0.08 * style;

  const raise = (share: number): Bet => raiseTo(situation, currentBet + Math.max(bb, pot * share));

  if (canCheck) {
    const bold =
      (strong && mood < 0.75) ||
      (chance > 0.45 && mood < 0.25 + 0.15 * style) ||
      mood < 0.05 + 0.06 * style;
    return canRaise && bold ? raise(0.45 + rnd() * 0.45) : ['check'];
  }

  const margin = chance - toCall / (pot + toCall);
  const stays = margin > -0.04 || (toCall <= bb && chance > 0.25) || mood < 0.04;
  let bet: Bet = stays ? ['call'] : ['fold'];
  if (canRaise && strong && mood < 0.4 + 0.25 * style) bet = raise(0.6 + rnd() * 0.6);
  return canRaise && chance > 0.85 && mood < 0.35 ? ['raise', maxTo] : bet;
}
