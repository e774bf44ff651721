import type { Human } from './seats.ts';

/** So long the others wait for a player whose page is gone. */
const PATIENCE_MS = 15_000;
/** Nobody is held up: a match may be gone on with, a seat is there for whoever comes. */
const ALONE_MS = { playing: 180_000, waiting: 60_000 };
/** Whoever is away for so long beyond that has lost a match between two. */
const LOST_MS = 45_000;

interface Table {
  players(): Human[];
  isPlaying(): boolean;
  /** Somebody waits for a seat. */
  isWanted(): boolean;
  now(): number;
}

/** Who of a table's players has a page open, and how long the others wait for the rest. */
export function company({ players, isPlaying, isWanted, now }: Table) {
  /** Since when anybody waits; nobody does before that. */
  let waiting: number | undefined;
  const isThere = (): boolean => players().some(({ awaited }) => !awaited);

  /** Until when the player is waited for; 0 for whoever is there. */
  const until = ({ awaited }: Human): number => {
    if (!awaited) return 0;
    if (awaited.arriveBy) return awaited.arriveBy;
    if (waiting !== undefined) return Math.max(awaited.since, waiting) + PATIENCE_MS;
    return awaited.since + ALONE_MS[isPlaying() ? 'playing' : 'waiting'];
  };
  const isLate = (player: Human): boolean => Boolean(player.awaited) && until(player) <= now();

  return {
    until,
    isLate,
    /** Nobody is there any more, nor waited for, nor waits for a seat. */
    isDeserted: (): boolean => !isWanted() && players().every(isLate),
    /** When the others need not wait any longer; never where nobody waits. */
    lostAt: (player: Human): number =>
      player.awaited && waiting !== undefined ? until(player) + LOST_MS : Infinity,
    /** Call it whenever seats, pages or those who wait for a seat may have changed. */
    count(): void {
      if (!isThere() && !isWanted()) waiting = undefined;
      else waiting ??= now();
    },
  };
}
