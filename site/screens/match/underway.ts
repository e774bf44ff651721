import { fieldOf } from '../../../logic/base/input.ts';
import type { Answer } from '../tables/connection.ts';
import type { AnyState } from './types.ts';

type Shown = Pick<AnyState, 'me' | 'turnNo' | 'ev'>;

/**
 * What a player has done is on its way until a state shows it, which comes before the answer or
 * after it. News of others that come meanwhile may have left the table earlier.
 */
export function underway() {
  let sent: { turnNo?: number; accepted: boolean } | undefined;
  return {
    running: () => sent !== undefined,
    async follow(answer: Promise<Answer>, turnNo?: number): Promise<Answer> {
      const mine = { turnNo, accepted: false };
      sent = mine;
      const reply = await answer;
      mine.accepted = reply.ok;
      if (!reply.ok && sent === mine) sent = undefined;
      return reply;
    },
    /** Call it with each state before it is drawn. */
    look({ me, turnNo, ev }: Shown): void {
      const ofOthers = (event: unknown) => (fieldOf(event, 'seat') ?? me) !== me;
      if (sent?.accepted || sent?.turnNo !== turnNo || !ev.every(ofOthers)) sent = undefined;
    },
  };
}
