import { displayName } from '../../base/text.ts';
import { showBarMessage } from './bar-message.ts';

/**
 * Shows which players at the table are disconnected. `outcome` ends the message with the
 * consequence for the match; `endsIn` is the time left to return, in milliseconds.
 */
export function showDisconnectedPlayers(
  names: string[] = [],
  outcome = '.',
  endsIn?: number,
): void {
  const who = `${names.map(displayName).join(', ')} ${names.length === 1 ? 'a' : 'au'} pierdut legătura`;
  showBarMessage('people', names.length > 0 ? who + outcome : '', undefined, endsIn);
}
