import type { ReelRules } from '../../../logic/portal/game-calls.ts';
import { VeskProfile } from '../../player/profile.ts';
import { theme } from './theme.ts';

let game: ReturnType<typeof VeskProfile.game<ReelRules>> | undefined;

/** Returns the game's API calls. Can only be used after the player's profile has loaded. */
export function actions() {
  game ??= VeskProfile.game(theme.id);
  return game;
}
