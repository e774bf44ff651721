import type { Action, BetOptions, HandState, PokerSeat } from './records.ts';
import { canAct } from './seats.ts';

/** Moves chips from the player's stack into the pot, at most as many as the player has. */
export function putChips(player: PokerSeat, amount: number): void {
  const paid = Math.min(player.chips, Math.max(0, Math.floor(amount)));
  player.chips -= paid;
  player.bet += paid;
  player.total += paid;
  if (player.chips === 0) player.allin = true;
}

export function betOptions(player: PokerSeat, hand: HandState, pot: number): BetOptions {
  const { currentBet, minRaise } = hand;
  const maxTo = player.bet + player.chips;
  const toCall = Math.min(currentBet - player.bet, player.chips);
  return {
    toCall,
    canCheck: toCall <= 0,
    canRaise: maxTo > currentBet,
    minTo: Math.min(currentBet + minRaise, maxTo),
    maxTo,
    pot,
    currentBet,
  };
}

/**
 * Plays the requested action or, if it isn't possible, the closest one, and brings the amount
 * within the limits. Returns null if the action is unknown.
 */
export function placeBet(
  player: PokerSeat,
  hand: HandState,
  { toCall, canCheck, canRaise, minTo, maxTo }: BetOptions,
  wanted: unknown,
  amount: unknown,
): Action | null {
  if (wanted === 'fold') {
    player.folded = true;
    return { a: 'fold' };
  }
  if (canRaise && (wanted === 'raise' || wanted === 'allin')) {
    const to = wanted === 'allin' ? maxTo : Math.floor(Number(amount)) || 0;
    return raise(player, hand, Math.min(maxTo, Math.max(minTo, to)));
  }
  if (!['check', 'call', 'raise', 'allin'].includes(wanted as string)) return null;
  if (canCheck) return { a: 'check' };
  putChips(player, toCall);
  return { a: player.allin ? 'allin' : 'call', amt: player.bet };
}

function raise(player: PokerSeat, hand: HandState, to: number): Action {
  const first = hand.currentBet === 0;
  const size = to - hand.currentBet;
  putChips(player, to - player.bet);
  // An all-in that is smaller than a full raise doesn't change the minimum for the next raise.
  if (size >= hand.minRaise) hand.minRaise = size;
  hand.currentBet = Math.max(hand.currentBet, player.bet);
  return { a: player.allin ? 'allin' : first ? 'bet' : 'raise', amt: player.bet };
}

/** Returns whether the player still has to act in this betting round. */
export const mustAct = (player: PokerSeat, { currentBet }: HandState): boolean =>
  canAct(player) && (!player.acted || player.bet < currentBet);
