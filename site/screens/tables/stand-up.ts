import { toast } from '../../base/toast.ts';
import type { Answer } from './connection.ts';
import { ask } from './question.ts';

interface Options {
  leave(): Promise<Answer<{ left?: boolean }>>;
  /** Said to who has to wait for the end of the round. */
  later?: string;
  /** The way back to the menu, and how long it waits for the seat to be free. */
  home(): void;
  patienceMs: number;
}

/** Giving up the seat, and what the player wants to do next. */
export function standingUp({ leave, later, home, patienceMs }: Options) {
  let after: (() => void) | undefined;

  const standUp = async (next?: () => void): Promise<void> => {
    after = next;
    const reply = await leave();
    if (!reply.ok) {
      after = undefined;
      toast(reply.error || 'Eroare');
    } else if (reply.left === false && later) toast(later);
  };

  return {
    standUp,
    /** Asks before a seated player goes back to the menu; `text` says what becomes of the stakes. */
    askHome(text: string): void {
      const go = () => {
        void standUp(home);
        setTimeout(home, patienceMs);
      };
      ask('ÎNAPOI ÎN MENIU?', text, [
        ['RĂMÂN', 'ghost'],
        ['DA', 'gold', go],
      ]);
    },
    /** The seat is free: does what was to come next, and answers whether there was anything. */
    goOn(): boolean {
      const next = after;
      after = undefined;
      next?.();
      return next !== undefined;
    },
  };
}
