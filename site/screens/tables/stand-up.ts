import type { ShownMatch } from '../../../logic/portal/account.ts';
import { waitAtLeast } from '../../base/pending-stakes.ts';
import { isInRound } from '../../base/round.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import type { Emitter } from './emitter.ts';

/**
 * The reply to leaving a table. `left` is false if the seat is given up only after the round.
 * `begun`: the seat is kept, because a match or hand has begun that the player has not agreed to
 * lose.
 */
export type LeaveAnswer = Answer<{ left?: boolean; begun?: boolean }>;

interface Options {
  on: Emitter<{ online: boolean }>['on'];
  /** Gives up the seat. `lost` is the match or hand that the player agrees to lose. */
  leave(lost?: ShownMatch): Promise<LeaveAnswer>;
  /**
   * The table that the page shows, and whether the player sits there. `round` is its current match
   * or hand, in games where leaving can lose one.
   */
  at(): { id: TableId; seated: boolean; round?: number } | undefined;
  showTables(): void;
  /** Message for a player who has to wait until the end of the round. */
  later?: string;
  /** Message that the seat has been given up. */
  done?: string;
  /**
   * Asks whether the running match or hand may be given up. If the player agrees, `go` has to be
   * called with that match or hand.
   */
  question(go: (lost?: ShownMatch) => void): void;
  /**
   * Returns to the lobby. After `maxWaitMs`, or later on a slow connection, the page goes there even
   * if the seat isn't free yet.
   */
  home(): void;
  maxWaitMs: number;
  /** Delay before the table list covers the table, so that the player can read the message. */
  listMs?: number;
}

/**
 * Handles giving up a seat: asks for confirmation if a match or hand would be lost, and then
 * continues with what the player wanted to do next.
 */
export function seatLeaver(options: Options) {
  const { leave, at, showTables, later, done, question, home, maxWaitMs, listMs = 900 } = options;
  let nextStep: (() => void) | undefined;
  /** Whether the player has left, but the seat becomes free only at the end of the round. */
  let waiting = false;

  const shown = (): ShownMatch | undefined => {
    const { id, round } = at() ?? {};
    return id === undefined || round === undefined ? undefined : { id, round };
  };

  /**
   * Gives up the seat. Returns true if a match or hand has begun meanwhile, so that the player has
   * to confirm again.
   */
  const tryLeave = async (next?: () => void, lost = shown()): Promise<boolean> => {
    nextStep = next;
    const reply = await leave(lost);
    if (reply.ok) waiting = reply.left === false;
    if (waiting && reply.ok && later) toast(later);
    if (reply.ok && !reply.begun) return false;
    nextStep = undefined;
    if (!reply.ok) toast(reply.error || 'Eroare');
    return reply.ok;
  };
  const standUp = async (next?: () => void, lost?: ShownMatch): Promise<void> => {
    if (await tryLeave(next, lost)) question(more => void standUp(next, more));
  };

  // If the player waits for the end of the round to leave, a reconnection cancels this request, so
  // it is sent again.
  options.on('online', online => {
    if (online && waiting) void standUp(nextStep);
  });

  return {
    /**
     * Returns the match or hand that the player would lose now. Read it before asking for
     * confirmation, so that the answer can't apply to a later one.
     */
    shown,
    tryLeave,
    standUp,
    /** Takes a seated player back to the lobby. */
    goHome(): void {
      const staked = isInRound();
      const go = async (lost?: ShownMatch) => {
        // Back may show this page again later, which must not return to the lobby a second time.
        let goes = true;
        const goOnce = () => {
          if (goes) home();
          goes = false;
        };
        void waitAtLeast(maxWaitMs).then(goOnce);
        if (await tryLeave(goOnce, lost)) {
          goes = false;
          return question(go);
        }
        // The game server finishes the round without the page. A demo table runs in the page, so
        // the page has to stay until the seat is free.
        if (!staked && (VeskProfile.mode === 'remote' || !waiting)) goOnce();
      };
      if (staked) question(go);
      else void go();
    },
    /**
     * Called when the seat is free: runs the next step that `standUp` or `tryLeave` was given, or
     * shows the table list.
     */
    seatIsFree(freed: TableId | undefined = at()?.id): void {
      const next = nextStep;
      waiting = false;
      // The player may have left a different table in another browser tab.
      if (at()?.id !== freed) return;
      nextStep = undefined;
      if (next) return next();
      if (done) toast(done);
      setTimeout(() => {
        const now = at();
        // An invitation may have opened another table meanwhile.
        if (!now || (now.id === freed && !now.seated)) showTables();
      }, listMs);
    },
  };
}
