import { VeskProfile } from '../../../player/profile.ts';
import { actions } from '../actions.ts';

/** After these the screen does not know what is staked. */
const UNSURE = ['network', 'no_win', 'played_on'];

export const OVER = 'Dublajul s-a încheiat între timp.';

/**
 * The answer to a gamble may have been lost, not the gamble, or another page of the player has gone
 * on with it: the game server knows what is still staked, and what has been paid.
 */
export async function readStaked(code = '') {
  if (!UNSURE.includes(code)) return undefined;
  const reply = await actions()
    .state()
    .catch(() => null);
  if (!reply) return undefined;
  const { win, gStep, gHist } = reply.session;
  await VeskProfile.refresh(true);
  return { win, gStep, gHist };
}
