import type { ReelRules } from '../../../logic/portal/game-calls.ts';
import { VeskProfile } from '../../player/profile.ts';
import { theme } from './theme.ts';

let game: ReturnType<typeof VeskProfile.game<ReelRules>> | undefined;

/** The game's own calls; asked for once the account link is ready. */
export function actions() {
  game ??= VeskProfile.game(theme.id);
  return game;
}
