import type { Answer } from '../../logic/portal/calls.ts';
import { leaveSeat } from '../base/leave.ts';
import { keepToken, link } from './player.ts';
import { takeRecords, tokenOf } from './rest.ts';

/**
 * Takes the account that a sign-in has brought. Another one than the present costs the match at the
 * page's table: whoever is asked and plays on gets false, and stays in the present account.
 */
export async function changeOver(reply: Answer<'POST /api/auth/login'>): Promise<boolean> {
  const token = tokenOf(reply);
  if (reply.user?.id !== link.user?.id && !(await leaveSeat())) return false;
  takeRecords(reply);
  keepToken(token);
  return true;
}
