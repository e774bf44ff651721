import { whole } from '../../../logic/base/input.ts';
import { VeskProfile } from '../../player/profile.ts';
import { config } from '../../screens/slots/config.ts';
import { player } from '../../screens/slots/state.ts';
import { theme } from '../../screens/slots/theme.ts';
import { game } from './state.ts';

/** Returns the bets per line that the player's level allows. */
export const allowedBets = (): number[] =>
  config.bets.filter(bet => 5 * bet <= VeskProfile.maxBet());

/** Restores the last bet and the turbo setting, which are stored in the player's profile. */
export function restoreChoices(): void {
  game.bet = whole(player[`${theme.id}_bet`], 1) ?? 1;
  game.turbo = player[`${theme.id}_turbo`] === true;
}

export function limitBet(): void {
  const bets = allowedBets();
  if (!bets.includes(game.bet)) game.bet = bets.at(-1) ?? config.bets[0];
}

export function stepBet(by: number): void {
  const bets = allowedBets();
  const bet = bets[bets.indexOf(game.bet) + by];
  if (!bet) return;
  game.bet = bet;
  player[`${theme.id}_bet`] = bet;
  VeskProfile.save();
}
