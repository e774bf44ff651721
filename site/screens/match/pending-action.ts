import { fieldOf } from '../../../logic/base/input.ts';
import type { Answer } from '../tables/connection.ts';
import type { AnyState } from './types.ts';

type Shown = Pick<AnyState, 'me' | 'turnNo' | 'ev'>;

/**
 * Tracks whether an action of the player is still being processed. The action is finished when a
 * state of the table shows it, before or after the server's reply. Events of other players don't
 * finish it, because they may have been sent earlier.
 */
export function pendingAction() {
  let sent: { turnNo?: number; accepted: boolean } | undefined;
  return {
    running: () => sent !== undefined,
    async track(answer: Promise<Answer>, turnNo?: number): Promise<Answer> {
      const mine = { turnNo, accepted: false };
      sent = mine;
      const reply = await answer;
      mine.accepted = reply.ok;
      if (!reply.ok && sent === mine) sent = undefined;
      return reply;
    },
    /** Checks whether a new state shows the action. Call it with each state before drawing. */
    update({ me, turnNo, ev }: Shown): void {
      const ofOthers = (event: unknown) => (fieldOf(event, 'seat') ?? me) !== me;
      if (sent?.accepted || sent?.turnNo !== turnNo || !ev.every(ofOthers)) sent = undefined;
    },
  };
}
