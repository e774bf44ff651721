import type { Answer, CallName } from '../../logic/portal/calls.ts';
import { type Given, rest } from '../player/rest.ts';

/** Asks the game server for what only this page shows, or tells it what the player changed here. */
export function ask<Name extends CallName>(
  name: Name,
  ...[asked]: Given<Name>
): Promise<Answer<Name>> {
  const unexplained = (status: number) => `Nu a mers (${status}). Încearcă din nou.`;
  return rest(name, ...([asked ?? {}, { unexplained }] as Given<Name>));
}
