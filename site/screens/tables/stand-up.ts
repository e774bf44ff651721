import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import { ask } from './question.ts';

interface Options {
  leave(): Promise<Answer<{ left?: boolean }>>;
  /** The table that the page shows, and whether the player sits there. */
  at(): { id: TableId; seated: boolean } | undefined;
  showTables(): void;
  /** Said to whoever has to wait for the end of the round. */
  later?: string;
  /** Said when the seat is given up. */
  done?: string;
  /** The way back to the menu, and how long it waits for the seat to be free. */
  home(): void;
  patienceMs: number;
}

/** Time to read that the seat is given up, before the list covers the table. */
const LIST_MS = 900;

/** Giving up the seat, and what the player wants to do next. */
export function standingUp(options: Options) {
  const { leave, at, showTables, later, done, home, patienceMs } = options;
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
    /** The seat at that table is free: does what was to come next, or shows the other tables. */
    goOn(freed: TableId | undefined = at()?.id): void {
      const next = after;
      // Another page of the player may have given up a seat elsewhere.
      if (at()?.id !== freed) return;
      after = undefined;
      if (next) return next();
      if (done) toast(done);
      setTimeout(() => {
        const now = at();
        // The player may have been led to another table meanwhile.
        if (!now || (now.id === freed && !now.seated)) showTables();
      }, LIST_MS);
    },
  };
}
