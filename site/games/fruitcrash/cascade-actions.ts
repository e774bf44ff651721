import type { CascadeRules } from '../../../logic/portal/game-calls.ts';
import { VeskProfile } from '../../player/profile.ts';
import { theme } from '../../screens/slots/theme.ts';

/** Returns the game's requests to the server. Call it only when the profile is ready. */
export const actions = () => VeskProfile.game<CascadeRules>(theme.id);
