import type { ShownMatch } from '../../../logic/portal/account.ts';
import { allowLeaving } from '../../base/back-button.ts';
import { wait } from '../../base/motion.ts';
import { goHome } from '../../base/navigation.ts';
import { isInRound } from '../../base/round.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import type { Emitter } from './emitter.ts';

// How players leave a table, whichever way they choose: the page asks if a stake would be lost, gives
// up the seat, asks again if a match or hand has begun meanwhile, and then goes on.

/**
 * The reply to leaving a table. `left` is false if the seat is given up only after the round.
 * `begun`: the seat is kept, because a match or hand has begun that the player has not agreed to
 * lose.
 */
export type LeaveAnswer = Answer<{ left?: boolean; begun?: boolean }>;

/** Describes the player's seat at the games of one kind. */
interface Seat {
  on?: Emitter<{ online: boolean }>['on'];
  /**
   * The newest state of the player's table; `round` is its current match or hand. `mustAsk` tells
   * whether links have to ask for confirmation. Without it, they ask in every round, as Home does.
   */
  at(): { id: TableId; round: number; seated: boolean; mustAsk?: boolean } | undefined;
  /** Gives up the seat. `lost` is the match or hand that the player agrees to lose. */
  leave(lost?: ShownMatch): Promise<LeaveAnswer>;
  /** Asks whether the running match or hand may be given up. */
  confirm(): Promise<boolean>;
  showTables?(): void;
  /** Opens the lobby to which Home leads, if it isn't the portal's. */
  home?(): void;
  /** Message for a player who has to wait until the end of the round. */
  later?: string;
  /** Message that the seat has been given up. */
  done?: string;
  /** How long Home and Back wait for the end of the round. */
  patienceMs?: number;
  /** Delay before the table list covers the table, so that the player can read the message. */
  listMs?: number;
}

/** The ways to other pages, which `VeskTables` publishes. */
export interface WaysOut {
  /**
   * Asks for confirmation if accepting an invitation would lose a match or hand. Resolves to what
   * may be lost, to false if the player stays, or to undefined if nothing can be lost. Rejects with
   * a message for the player if the round has to be finished first.
   */
  mayLeave(): Promise<ShownMatch | false | undefined>;
  /**
   * Gives up the seat before another page opens. Asks for confirmation if more than `lost` would be
   * lost; resolves to false if the player stays.
   */
  leave(lost?: ShownMatch): Promise<boolean>;
  /** Does the same for Home and Back, which ask in every round and wait for its end. */
  leaveForLobby(): Promise<boolean>;
  /** Opens the lobby to which Home leads. */
  home(): void;
}

/** Guards all ways to leave a table. Call it once, when the game starts. */
export function seatLeaver(seat: Seat) {
  const { at, later, done, patienceMs = 5000, listMs = 900 } = seat;
  /** What follows once the seat is free, instead of the table list. */
  let next: (() => void) | undefined;
  /** Whether the player has left, but the seat becomes free only at the end of the round. */
  let waits = false;

  const shown = (): ShownMatch | undefined => {
    const { id, round } = at() ?? {};
    return id === undefined || round === undefined ? undefined : { id, round };
  };
  const mustAsk = (): boolean => at()?.mustAsk ?? isInRound();

  /** Asks for confirmation. Resolves to what the player agrees to lose, or to false. */
  async function confirm(): Promise<ShownMatch | false | undefined> {
    // Read before the question, so that the answer can't apply to a later match.
    const lost = shown();
    return (await seat.confirm()) && lost;
  }

  /**
   * Gives up the seat, and asks if a match or hand has begun that isn't `lost`. `then` runs once the
   * seat is free; without it, the table list opens. Resolves to false if the player stays.
   */
  async function standUp(then?: () => void, lost?: ShownMatch | false): Promise<boolean> {
    for (let agreed = lost; agreed !== false; agreed = await confirm()) {
      next = then;
      const reply = await seat.leave(agreed ?? shown());
      if (!reply.ok || reply.begun) next = undefined;
      if (!reply.ok) {
        toast(reply.error || 'Eroare');
        return true;
      }
      waits = reply.left === false;
      if (waits && later) toast(later);
      if (!reply.begun) return true;
    }
    return false;
  }

  /** Gives up the seat because another page opens. `lost` is what the player has agreed to lose. */
  const leave = async (asks: boolean, lost?: ShownMatch): Promise<boolean> =>
    !at()?.seated || standUp(() => {}, lost ?? (asks ? await confirm() : undefined));

  const waysOut: WaysOut = {
    mayLeave: async () => (at()?.seated && mustAsk() ? confirm() : undefined),
    leave: lost => leave(mustAsk(), lost),
    async leaveForLobby() {
      const staked = isInRound();
      const hasLeft = await leave(staked);
      // A demo table runs in the page, so the page has to stay until the seat is free.
      if (hasLeft && waits && (staked || VeskProfile.mode === 'local')) {
        const free = new Promise<void>(done => {
          next = done;
        });
        await Promise.race([free, wait(patienceMs)]);
      }
      return hasLeft;
    },
    home: seat.home ?? goHome,
  };

  // If the player waits for the end of the round to leave, a reconnection cancels this request, so
  // it is sent again.
  seat.on?.('online', online => {
    if (online && waits) void standUp(next);
  });
  allowLeaving();

  return {
    waysOut,
    shown,
    confirm,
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
        if (!now || (now.id === freed && !now.seated)) seat.showTables?.();
      }, listMs);
    },
  };
}
