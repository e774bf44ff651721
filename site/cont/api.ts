import type { Answer, CallName } from '../../logic/portal/calls.ts';
import { type Given, rest } from '../player/rest.ts';

/**
 * Calls the game server. Errors without a text of their own get a general message with the status.
 */
export function ask<Name extends CallName>(
  name: Name,
  ...[asked]: Given<Name>
): Promise<Answer<Name>> {
  const unexplained = (status: number) => `Nu a mers (${status}). Încearcă din nou.`;
  return rest(name, ...([asked ?? {}, { unexplained }] as Given<Name>));
}
