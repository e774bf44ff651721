import { type Human, isHuman, type Seat } from './seats.ts';
import type { MatchTable } from './table.ts';

/** The other players wait this long for a player who has disconnected. */
export const RECONNECT_MS = 15_000;
/** Longer timeouts that apply while no other player is waiting: during a match, and before it. */
const UNHURRIED_MS = { playing: 180_000, waiting: 60_000 };
/** In a two-player match, an absent player loses this long after the end of `RECONNECT_MS`. */
const FORFEIT_MS = 45_000;

/**
 * Tracks which players of a table are connected, and how long the table waits for those who aren't.
 */
export function presence(table: MatchTable) {
  /**
   * The time since which at least one connected player has been at the table or in its queue;
   * undefined if there is no such player.
   */
  let waitingSince: number | undefined;
  const hasConnectedPlayer = (): boolean => table.humans().some(({ absence }) => !absence);

  /** Returns until when the table waits for an absent player; 0 if the player is connected. */
  const awaitedUntil = ({ absence, delayedOthersMs = 0 }: Human): number => {
    if (!absence) return 0;
    if (absence.arriveBy) return absence.arriveBy;
    // Earlier waiting time is deducted, so that repeated disconnecting can't delay the others for
    // ever.
    if (waitingSince !== undefined)
      return Math.max(absence.since, waitingSince) + RECONNECT_MS - delayedOthersMs;
    return absence.since + UNHURRIED_MS[table.phase === 'playing' ? 'playing' : 'waiting'];
  };
  const isLate = (player: Human): boolean =>
    Boolean(player.absence) && awaitedUntil(player) <= table.h.now();

  return {
    until: awaitedUntil,
    isLate,
    /**
     * Returns whether all players have been absent for too long and nobody is waiting for a seat.
     */
    isDeserted: (): boolean => !table.h.hasQueue() && table.humans().every(isLate),
    /**
     * Returns when an absent player loses the match; Infinity if never, for example with more than
     * two seats.
     */
    forfeitAt(player: Seat): number {
      const needed = table.seats.length === 2 && !table.rules.playsItself;
      const missed = needed && isHuman(player) && player.absence && waitingSince !== undefined;
      return missed ? awaitedUntil(player) + FORFEIT_MS : Infinity;
    },
    /**
     * Marks the player as present. Before a match, adds up how long the others have waited for the
     * player.
     */
    markPresent(player: Human): void {
      // The time that a player took to reach the table counts only in tournaments, because they
      // limit how long a player may be away in total.
      const counts = !player.absence?.arriveBy || table.cfg.tourney;
      if (player.absence && counts && waitingSince !== undefined && table.phase === 'waiting') {
        const from = Math.max(player.absence.since, waitingSince);
        player.delayedOthersMs = (player.delayedOthersMs ?? 0) + table.h.now() - from;
      }
      player.absence = undefined;
    },
    /** Call this whenever seats, connections or the queue for a seat may have changed. */
    updateWaiting(): void {
      if (!hasConnectedPlayer() && !table.h.hasQueue()) waitingSince = undefined;
      else waitingSince ??= table.h.now();
    },
  };
}
