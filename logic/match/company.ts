import { type Human, isHuman, type Seat } from './seats.ts';
import type { MatchTable } from './table.ts';

/** The other players wait this long for a player who has disconnected. */
export const PATIENCE_MS = 15_000;
/** Longer timeouts while no other player is waiting, during a match and before it. */
const ALONE_MS = { playing: 180_000, waiting: 60_000 };
/** In a two-player match, a player who stays away this long after `PATIENCE_MS` loses. */
const LOST_MS = 45_000;

/** Tracks which players of a table are connected, and how long the others wait for the rest. */
export function company(table: MatchTable) {
  /**
   * Since when a connected player has been at the table or in its queue; undefined if there is
   * none.
   */
  let waiting: number | undefined;
  const isThere = (): boolean => table.humans().some(({ awaited }) => !awaited);

  /** Returns until when the table waits for an absent player; 0 if the player is connected. */
  const until = ({ awaited, heldUp = 0 }: Human): number => {
    if (!awaited) return 0;
    if (awaited.arriveBy) return awaited.arriveBy;
    // Earlier waiting time is deducted, so that repeated disconnecting can't delay the others for
    // ever.
    if (waiting !== undefined) return Math.max(awaited.since, waiting) + PATIENCE_MS - heldUp;
    return awaited.since + ALONE_MS[table.phase === 'playing' ? 'playing' : 'waiting'];
  };
  const isLate = (player: Human): boolean =>
    Boolean(player.awaited) && until(player) <= table.h.now();

  return {
    until,
    isLate,
    /**
     * Returns whether all players have been absent for too long and nobody is waiting for a seat.
     */
    isDeserted: (): boolean => !table.h.isWanted() && table.humans().every(isLate),
    /** Returns when an absent player loses the match; never (Infinity) with more than two seats. */
    lostAt(player: Seat): number {
      const needed = table.seats.length === 2 && !table.G.playsItself;
      const missed = needed && isHuman(player) && player.awaited && waiting !== undefined;
      return missed ? until(player) + LOST_MS : Infinity;
    },
    /**
     * Marks the player as present. Before a match, adds up how long the others have waited for the
     * player.
     */
    welcomeBack(player: Human): void {
      // Only tournaments also count the time that the player took to reach the table, because they
      // limit how long a player may be away in total.
      const counts = !player.awaited?.arriveBy || table.cfg.tourney;
      if (player.awaited && counts && waiting !== undefined && table.phase === 'waiting') {
        const from = Math.max(player.awaited.since, waiting);
        player.heldUp = (player.heldUp ?? 0) + table.h.now() - from;
      }
      player.awaited = undefined;
    },
    /** Call this whenever seats, connections or the queue for a seat may have changed. */
    count(): void {
      if (!isThere() && !table.h.isWanted()) waiting = undefined;
      else waiting ??= table.h.now();
    },
  };
}
