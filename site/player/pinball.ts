import { tab } from '../base/storage.ts';
import { nameCall } from './exchange.ts';
import { type ApiError, rest } from './rest.ts';

const UNANSWERED = 'vq_pinball_start';

/**
 * Buys a game on the server. Where the answer was lost, the next try asks for the same game, also
 * after a reload or with another stake: it is found again, and not paid twice.
 */
export async function buyPinball(stake: number) {
  const call = tab.read(UNANSWERED) ?? nameCall();
  tab.write(UNANSWERED, call);
  try {
    const game = await rest('POST /api/pinball/start', { stake }, { queue: true, call });
    tab.remove(UNANSWERED);
    return game;
  } catch (error) {
    if ((error as ApiError).code !== 'network') tab.remove(UNANSWERED);
    throw error;
  }
}
