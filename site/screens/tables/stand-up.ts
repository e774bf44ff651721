import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import type { Hub } from './events.ts';
import { isInRound } from './here.ts';

interface Options {
  on: Hub<{ online: boolean }>['on'];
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
  /** The seat is given up, but only free when the round is over. */
  let waiting = false;

  const standUp = async (next?: () => void): Promise<void> => {
    after = next;
    const reply = await leave();
    if (!reply.ok) {
      after = undefined;
      return toast(reply.error || 'Eroare');
    }
    waiting = reply.left === false;
    if (waiting && later) toast(later);
  };

  // Whoever comes back keeps the seat; a line that was lost for a moment must not count as that.
  options.on('online', online => {
    if (online && waiting) void standUp(after);
  });

  return {
    standUp,
    /** The way of a seated player back to the menu; `question` comes first where a stake lies. */
    goHome(question: (go: () => void) => void): void {
      const staked = isInRound();
      const go = async () => {
        setTimeout(home, patienceMs);
        await standUp(home);
        // The game server settles what is left; a demo table ends with its page.
        if (!staked && (VeskProfile.mode === 'remote' || !waiting)) home();
      };
      if (staked) question(() => void go());
      else void go();
    },
    /** The seat at that table is free: does what was to come next, or shows the other tables. */
    goOn(freed: TableId | undefined = at()?.id): void {
      const next = after;
      waiting = false;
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
