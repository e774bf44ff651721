import { VeskProfile } from '../../../player/profile.ts';
import { actions } from '../slot-actions.ts';

/** Error codes after which the screen doesn't know how much is still staked. */
const OUTDATED_CODES = ['network', 'no_win', 'played_on'];

export const GAMBLE_OVER = 'Dublajul s-a încheiat între timp.';

/**
 * After an error in `OUTDATED_CODES`, reads from the server what is still staked: the server may
 * have played the gamble although its reply was lost, or the player has continued in another tab.
 * Returns undefined after other errors, and if the server doesn't reply.
 */
export async function readStaked(code = '') {
  if (!OUTDATED_CODES.includes(code)) return undefined;
  const reply = await actions()
    .state()
    .catch(() => null);
  if (!reply) return undefined;
  const { win, gStep, gHist } = reply.session;
  await VeskProfile.refresh(true);
  return { win, gStep, gHist };
}
