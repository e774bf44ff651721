import type { ShownMatch } from '../../../logic/portal/account.ts';
import { allowLeaving } from '../../base/back-button.ts';
import { wait } from '../../base/motion.ts';
import { goHome } from '../../base/navigation.ts';
import { isInRound } from '../../base/round.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import type { Emitter } from './emitter.ts';

// How players leave a table: the page asks for confirmation if a stake would be lost, gives up the
// seat, asks again if a match or hand has begun meanwhile, and then continues.

/**
 * The reply to leaving a table. `left` is false if the seat is given up only after the round.
 * `begun`: the seat is kept, because a match or hand has begun that the player has not agreed to
 * lose.
 */
export type LeaveAnswer = Answer<{ left?: boolean; begun?: boolean }>;

/** Describes the player's seat in one kind of game. */
interface Seat {
  on?: Emitter<{ online: boolean }>['on'];
  /**
   * Returns the newest state of the player's table. `round` is its current match or hand; `joined`
   * is whether the player has a seat there or waits for one.
   */
  at(): (ShownMatch & { joined: boolean }) | undefined;
  /** Gives up the seat. `lost` is the match or hand that the player agrees to lose. */
  leave(lost?: ShownMatch): Promise<LeaveAnswer>;
  /** Asks whether the running match or hand may be given up. */
  confirm(): Promise<boolean>;
  showTables?(): void;
  /** Opens the lobby to which the Home button leads. The default is the portal's lobby. */
  home?(): void;
  /** Message for a player who has to wait until the end of the round. */
  later?: string;
  /** Message that the seat has been given up. */
  done?: string;
  /** How long the Home and Back buttons wait for the end of the round. */
  patienceMs?: number;
  /** Delay before the table list covers the table, so that the player can read the message. */
  listMs?: number;
}

/** The ways to other pages, which `VeskTables` publishes. */
export interface WaysOut {
  /**
   * Asks for confirmation before an invitation is accepted. Resolves to the match or hand that the
   * player agrees to lose, to undefined if nothing can be lost, or to false if the player stays.
   * Rejects with a message for the player if the round has to be finished first.
   */
  mayLeave(): Promise<ShownMatch | false | undefined>;
  /**
   * Gives up the seat before another page opens. Asks for confirmation if more than `lost` would be
   * lost; resolves to false if the player stays.
   */
  leave(lost?: ShownMatch): Promise<boolean>;
  /**
   * Gives up the seat because the player has pressed Home or Back. Asks for confirmation in every
   * round with a stake, and waits for its end, so that the player sees the result.
   */
  leaveForLobby(): Promise<boolean>;
  /** Opens the lobby to which the Home button leads. */
  home(): void;
}

/** Handles all ways to leave a table. Call it once, when the game starts. */
export function seatLeaver(seat: Seat) {
  const { at, later, done, patienceMs = 5000, listMs = 900 } = seat;
  /** Runs once the seat is free. Without it, the table list opens. */
  let next: (() => void) | undefined;
  /** Whether the player has left, but the seat becomes free only at the end of the round. */
  let waits = false;

  const shown = (): ShownMatch | undefined => {
    const table = at();
    return table && { id: table.id, round: table.round };
  };

  /** Asks for confirmation. Resolves to what the player agrees to lose, or to false. */
  async function confirm(): Promise<ShownMatch | false | undefined> {
    // Read before the question, so that the answer can't apply to a later match.
    const lost = shown();
    return (await seat.confirm()) && lost;
  }

  /**
   * Gives up the seat, and then runs `then` instead of opening the table list. Resolves to false if
   * a match or hand has begun that the player hasn't agreed to lose, or may have begun, because the
   * server doesn't reply.
   */
  async function giveUp(then?: () => void, agreed?: ShownMatch): Promise<boolean> {
    next = then;
    const reply = await seat.leave(agreed ?? shown());
    if (!reply.ok || reply.begun) next = undefined;
    if (!reply.ok) {
      toast(reply.error || 'Eroare');
      return agreed !== undefined;
    }
    waits = reply.left === false;
    if (waits && later) toast(later);
    return !reply.begun;
  }

  /**
   * Gives up the seat, and asks for confirmation if a match or hand has begun meanwhile. Resolves to
   * false if the player stays. `lost` can be the result of `confirm`.
   */
  async function standUp(then?: () => void, lost?: ShownMatch | false): Promise<boolean> {
    for (let agreed = lost; agreed !== false; agreed = await confirm())
      if (await giveUp(then, agreed)) return true;
    return false;
  }

  const waysOut: WaysOut = {
    mayLeave: async () => (at()?.joined && isInRound() ? confirm() : undefined),
    leave: async lost =>
      !at()?.joined || standUp(() => {}, lost ?? (isInRound() ? await confirm() : undefined)),
    async leaveForLobby() {
      const staked = isInRound();
      if (!(await waysOut.leave())) return false;
      // A demo table runs in the page, so it needs the page until the round has ended.
      if (waits && (staked || VeskProfile.mode === 'local')) {
        const free = new Promise<void>(resolve => {
          next = resolve;
        });
        await Promise.race([free, wait(patienceMs)]);
      }
      return true;
    },
    home: seat.home ?? goHome,
  };

  // If the player waits for the end of the round to leave, a reconnection cancels this request, so
  // it is sent again.
  seat.on?.('online', online => {
    if (online && waits) void standUp(next, shown());
  });
  allowLeaving();

  return {
    waysOut,
    shown,
    confirm,
    giveUp,
    standUp,
    /** Called when the seat is free: runs the next step, or shows the table list. */
    seatIsFree(freed: TableId | undefined = at()?.id): void {
      const then = next;
      waits = false;
      // The player may have left a different table in another browser tab.
      if (at()?.id !== freed) return;
      next = undefined;
      if (then) return then();
      if (done) toast(done);
      setTimeout(() => {
        const now = at();
        // An invitation may have opened another table meanwhile.
        if (!now || (now.id === freed && !now.joined)) seat.showTables?.();
      }, listMs);
    },
  };
}
