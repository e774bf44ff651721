import { own } from '../../logic/base/input.ts';
import { tab } from '../base/storage.ts';
import { nameCall } from './exchange.ts';
import { type ApiError, rest } from './rest.ts';

const UNANSWERED = 'vq_pinball_start';

/**
 * Buys a game on the server. Where the answer was lost, the next try for the same stake asks for the
 * same game, also after a reload: it is found again, and not paid twice.
 */
export async function buyPinball(stake: number) {
  const lost = tab.readJson(UNANSWERED);
  const call = own(lost, 'stake') === stake ? String(own(lost, 'call')) : nameCall();
  tab.writeJson(UNANSWERED, { stake, call });
  try {
    const game = await rest('POST /api/pinball/start', { stake }, { queue: true, call });
    tab.remove(UNANSWERED);
    return game;
  } catch (error) {
    if ((error as ApiError).code !== 'network') tab.remove(UNANSWERED);
    throw error;
  }
}
