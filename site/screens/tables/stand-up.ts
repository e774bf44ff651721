import type { Shown } from '../../../logic/portal/account.ts';
import { isInRound } from '../../base/round.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import type { Emitter } from './emitter.ts';

/**
 * `left` is false when the seat is given up after the round. With `begun` it is kept: a match or hand
 * runs by now that the player has not agreed to lose.
 */
export type LeaveAnswer = Answer<{ left?: boolean; begun?: boolean }>;

interface Options {
  on: Emitter<{ online: boolean }>['on'];
  /** `lost` is what the player agrees to lose. */
  leave(lost?: Shown): Promise<LeaveAnswer>;
  /** The table that the page shows, and whether the player sits there; `round` where one can be lost. */
  at(): { id: TableId; seated: boolean; round?: number } | undefined;
  showTables(): void;
  /** Said to whoever has to wait for the end of the round. */
  later?: string;
  /** Said when the seat is given up. */
  done?: string;
  /** Comes first where something would be lost, and tells `go` what that is. */
  question(go: (lost?: Shown) => void): void;
  /** The way back to the menu, and how long it waits for the seat to be free. */
  home(): void;
  patienceMs: number;
  /** Time to read that the seat is given up, before the list covers the table. */
  listMs?: number;
}

/** Giving up the seat, and what the player wants to do next. */
export function standingUp(options: Options) {
  const { leave, at, showTables, later, done, question, home, patienceMs, listMs = 900 } = options;
  let after: (() => void) | undefined;
  /** The seat is given up, but only free when the round is over. */
  let waiting = false;

  const shown = (): Shown | undefined => {
    const { id, round } = at() ?? {};
    return id === undefined || round === undefined ? undefined : { id, round };
  };

  /** Answers true where the player has to be asked first: something has begun meanwhile. */
  const tryLeave = async (next?: () => void, lost = shown()): Promise<boolean> => {
    after = next;
    const reply = await leave(lost);
    if (reply.ok) waiting = reply.left === false;
    if (waiting && reply.ok && later) toast(later);
    if (reply.ok && !reply.begun) return false;
    after = undefined;
    if (!reply.ok) toast(reply.error || 'Eroare');
    return reply.ok;
  };
  const standUp = async (next?: () => void, lost?: Shown): Promise<void> => {
    if (await tryLeave(next, lost)) question(more => void standUp(next, more));
  };

  // Whoever comes back keeps the seat; a line that was lost for a moment must not count as that.
  options.on('online', online => {
    if (online && waiting) void standUp(after);
  });

  return {
    /** What the player would lose now; a question is about that, however late it is answered. */
    shown,
    tryLeave,
    standUp,
    /** The way of a seated player back to the menu. */
    goHome(): void {
      const staked = isInRound();
      const go = async (lost?: Shown) => {
        const late = setTimeout(home, patienceMs);
        if (await tryLeave(home, lost)) {
          clearTimeout(late);
          return question(go);
        }
        // The game server settles what is left; a demo table ends with its page.
        if (!staked && (VeskProfile.mode === 'remote' || !waiting)) home();
      };
      if (staked) question(go);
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
      }, listMs);
    },
  };
}
