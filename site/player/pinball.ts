import { tab } from '../base/storage.ts';
import { type ApiError, rest } from './rest.ts';
import { newRequestId } from './send-request.ts';

const UNANSWERED = 'vq_pinball_start';

/**
 * Buys a game on the server. If the response is lost, the next attempt uses the same request id,
 * even after a reload or with another stake. The server then returns the game already paid for.
 */
export async function buyPinball(stake: number) {
  const requestId = tab.read(UNANSWERED) ?? newRequestId();
  tab.write(UNANSWERED, requestId);
  try {
    const game = await rest('POST /api/pinball/start', { stake }, { queue: true, requestId });
    tab.remove(UNANSWERED);
    return game;
  } catch (error) {
    if ((error as ApiError).code !== 'network') tab.remove(UNANSWERED);
    throw error;
  }
}
