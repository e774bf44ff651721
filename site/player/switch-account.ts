import { record } from '../../logic/base/input.ts';
import type { Reply } from '../../logic/portal/calls.ts';
import { leaveSeat } from '../base/navigation.ts';
import { link } from './player.ts';
import { takeRecords, tokenOf } from './rest.ts';
import { endUnused, keepToken } from './session.ts';

/**
 * Switches to the account of a new sign-in. If it isn't the current account, the player has to
 * leave the table first. Returns false if the player decides to stay at the table, which also keeps
 * the current account.
 */
export async function switchAccount(reply: Reply<'POST /api/auth/login'>): Promise<boolean> {
  const token = tokenOf(reply);
  if (reply.user?.id !== link.user?.id && !(await leaveSeat())) {
    endUnused(token);
    return false;
  }
  takeRecords(reply);
  keepToken(token);
  return true;
}

/**
 * Continues with the session that another page has stored, if it belongs to the same account.
 * Registering or changing the password there has ended this page's session.
 */
export async function followSession(token: string): Promise<boolean> {
  const headers = { authorization: `Bearer ${token}` };
  const reply = await fetch(`${link.base}/api/me`, { headers }).catch(() => undefined);
  const { user } = record(await reply?.json().catch(() => {}));
  const isSame = record(user).id === link.user?.id;
  if (isSame) link.token = token;
  return isSame;
}
