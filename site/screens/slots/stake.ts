import { whole } from '../../../logic/base/input.ts';
import { VeskProfile } from '../../player/profile.ts';
import { config, ML } from './config.ts';
import { player, S } from './state.ts';
import { theme } from './theme.ts';

// Lines and bet per line, within what the player's level allows for both together.

const cap = (): number => VeskProfile.maxBet();

export const mostLines = (): number => Math.max(1, Math.min(ML, cap()));

/** The highest bet per line that fits on so many lines. */
export const bestBet = (lines: number): number =>
  config.bets.findLast(bet => bet * lines <= cap()) ?? 1;

/** Takes up what the player last chose in this game. */
export function recallStake(): void {
  S.lines = Math.min(whole(player[`${theme.id}_lines`], 1) ?? ML, ML);
  S.bet = whole(player[`${theme.id}_bet`], 1) ?? 1;
  fixBet();
}

/** Makes lines and bet fit the level, and keeps them. */
export function fixBet(): void {
  S.lines = Math.max(1, Math.min(S.lines, mostLines()));
  if (S.lines * S.bet > cap()) S.bet = bestBet(S.lines);
  player[`${theme.id}_lines`] = S.lines;
  player[`${theme.id}_bet`] = S.bet;
  VeskProfile.save();
}

/** Each step tells whether anything changed. */
export function stepLines(by: number): boolean {
  const lines = Math.max(1, Math.min(mostLines(), S.lines + by));
  if (lines === S.lines) return false;
  S.lines = lines;
  fixBet();
  return true;
}

export function stepBet(by: number): boolean {
  const fitting = config.bets.filter(bet => bet * S.lines <= cap());
  const place = Math.max(0, Math.min(fitting.length - 1, fitting.indexOf(S.bet) + by));
  const bet = fitting[place] ?? S.bet;
  if (bet === S.bet) return false;
  S.bet = bet;
  fixBet();
  return true;
}

export function takeMost(): void {
  S.lines = mostLines();
  S.bet = bestBet(S.lines);
  fixBet();
}
