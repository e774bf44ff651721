import type { CascadeRules } from '../../../logic/portal/game-calls.ts';
import { VeskProfile } from '../../player/profile.ts';
import { theme } from '../../screens/slots/theme.ts';

/** The game's own calls; asked for once the account link is ready. */
export const actions = () => VeskProfile.game<CascadeRules>(theme.id);
