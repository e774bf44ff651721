import type { ReelRules } from '../../../logic/portal/game-calls.ts';
import { VeskProfile } from '../../player/profile.ts';
import { theme } from './theme.ts';

let calls: ReturnType<typeof VeskProfile.game<ReelRules>> | undefined;

/** Returns the game's API calls. Can only be used after the player's profile has loaded. */
export function actions() {
  calls ??= VeskProfile.game(theme.id);
  return calls;
}
