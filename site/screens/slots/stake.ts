import { whole } from '../../../logic/base/input.ts';
import { VeskProfile } from '../../player/profile.ts';
import { config, MAX_LINES } from './config.ts';
import { player, S } from './state.ts';
import { theme } from './theme.ts';

// Manages the number of lines and the bet per line; the player's level limits the total.

const cap = (): number => VeskProfile.maxBet();

export const maxLines = (): number =>
  Math.max(1, Math.min(MAX_LINES, Math.floor(cap() / config.bets[0])));

/** Returns the highest bet per line that the level allows for this number of lines. */
export const bestBet = (lines: number): number =>
  config.bets.findLast(bet => bet * lines <= cap()) ?? config.bets[0];

/**
 * Restores the lines and the bet that the player last chose in this game. The settings may no
 * longer offer that bet.
 */
export function restoreStake(): void {
  S.lines = Math.min(whole(player[`${theme.id}_lines`], 1) ?? MAX_LINES, MAX_LINES);
  const [lowest] = config.bets;
  S.bet = config.bets.find(bet => bet === player[`${theme.id}_bet`]) ?? lowest;
  limitStake();
}

/** Reduces lines and bet to what the level allows, and stores them. */
export function limitStake(): void {
  S.lines = Math.max(1, Math.min(S.lines, maxLines()));
  if (S.lines * S.bet > cap()) S.bet = bestBet(S.lines);
  player[`${theme.id}_lines`] = S.lines;
  player[`${theme.id}_bet`] = S.bet;
  VeskProfile.save();
}

/** Changes the number of lines. Returns whether it has changed. */
export function stepLines(by: number): boolean {
  const lines = Math.max(1, Math.min(maxLines(), S.lines + by));
  if (lines === S.lines) return false;
  S.lines = lines;
  limitStake();
  return true;
}

export function stepBet(by: number): boolean {
  const fitting = config.bets.filter(bet => bet * S.lines <= cap());
  const index = Math.max(0, Math.min(fitting.length - 1, fitting.indexOf(S.bet) + by));
  const bet = fitting[index] ?? S.bet;
  if (bet === S.bet) return false;
  S.bet = bet;
  limitStake();
  return true;
}

export function setMaxStake(): void {
  S.lines = maxLines();
  S.bet = bestBet(S.lines);
  limitStake();
}
