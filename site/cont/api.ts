import type { CallName, Reply } from '../../logic/portal/calls.ts';
import { type CallArguments, rest } from '../player/rest.ts';

/**
 * Calls the game server. Errors without a text of their own get a general message with the status.
 */
export function callServer<Name extends CallName>(
  name: Name,
  ...[asked]: CallArguments<Name>
): Promise<Reply<Name>> {
  const unexplained = (status: number) => `Nu a mers (${status}). Încearcă din nou.`;
  return rest(name, ...([asked ?? {}, { defaultMessage: unexplained }] as CallArguments<Name>));
}
