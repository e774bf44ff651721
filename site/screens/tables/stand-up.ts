import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer } from './connection.ts';
import { ask } from './question.ts';

interface Options {
  leave(): Promise<Answer<{ left?: boolean }>>;
  /** Said to whoever has to wait for the end of the round. */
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
    askHome(text: string, style: 'gold' | 'danger' = 'gold'): void {
      const go = async () => {
        setTimeout(home, patienceMs);
        await standUp(home);
        // What is under way is settled on the game server, whether or not the page looks on.
        if (VeskProfile.mode === 'remote') home();
      };
      ask('ÎNAPOI ÎN MENIU?', text, [
        ['RĂMÂN', style === 'gold' ? 'ghost' : 'gold'],
        ['DA', style, () => void go()],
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
