import { type Human, isHuman, type Seat } from './seats.ts';
import type { MatchTable } from './table.ts';

/** So long the others wait for a player whose page is gone. */
export const PATIENCE_MS = 15_000;
/** Nobody is held up: a match may be gone on with, a seat is there for whoever comes. */
const ALONE_MS = { playing: 180_000, waiting: 60_000 };
/** Whoever is away for so long beyond that has lost a match between two. */
const LOST_MS = 45_000;

/** Who of a table's players has a page open, and how long the others wait for the rest. */
export function company(table: MatchTable) {
  /** Since when anybody waits; nobody does before that. */
  let waiting: number | undefined;
  const isThere = (): boolean => table.humans().some(({ awaited }) => !awaited);

  /** Until when the player is waited for; 0 for whoever is there. */
  const until = ({ awaited, heldUp = 0 }: Human): number => {
    if (!awaited) return 0;
    if (awaited.arriveBy) return awaited.arriveBy;
    // Whoever comes and goes must not hold up the others for ever.
    if (waiting !== undefined) return Math.max(awaited.since, waiting) + PATIENCE_MS - heldUp;
    return awaited.since + ALONE_MS[table.phase === 'playing' ? 'playing' : 'waiting'];
  };
  const isLate = (player: Human): boolean =>
    Boolean(player.awaited) && until(player) <= table.h.now();

  return {
    until,
    isLate,
    /** Nobody is there any more, nor waited for, nor waits for a seat. */
    isDeserted: (): boolean => !table.h.isWanted() && table.humans().every(isLate),
    /** When the player has lost the match by being away; only between two, who need each other. */
    lostAt(player: Seat): number {
      const needed = table.seats.length === 2 && !table.G.playsItself;
      const missed = needed && isHuman(player) && player.awaited && waiting !== undefined;
      return missed ? until(player) + LOST_MS : Infinity;
    },
    /** The player is back: before a match, what the others have waited counts the next time. */
    welcomeBack(player: Human): void {
      // Only a tournament counts the way to its table, too.
      const counts = !player.awaited?.arriveBy || table.cfg.tourney;
      if (player.awaited && counts && waiting !== undefined && table.phase === 'waiting') {
        const from = Math.max(player.awaited.since, waiting);
        player.heldUp = (player.heldUp ?? 0) + table.h.now() - from;
      }
      player.awaited = undefined;
    },
    /** Call it whenever seats, pages or those who wait for a seat may have changed. */
    count(): void {
      if (!isThere() && !table.h.isWanted()) waiting = undefined;
      else waiting ??= table.h.now();
    },
  };
}
