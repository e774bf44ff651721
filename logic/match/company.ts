import type { Human } from './seats.ts';

/** How long the others wait for a player whose page is gone, and the game when nobody waits. */
const PATIENCE_MS = 15_000;
const ALONE_MS = 60_000;
/** Whoever is away for so long beyond that has left. */
const LEFT_MS = 45_000;

/** Who of a table's players has a page open, and how long the others wait for the rest. */
export function company(players: () => Human[], now: () => number) {
  let alone = false;
  const isThere = (): boolean => players().some(({ awaited }) => !awaited);
  const patience = (): number => now() + (isThere() ? PATIENCE_MS : ALONE_MS);

  return {
    /** Whether anybody is there to wait. */
    isThere,
    lose(player: Human, silentMs: number): void {
      player.awaited = { until: 0, coming: false, played: 0 };
      player.awaited.until = patience() - silentMs;
    },
    /** The player is on the way to the table, for at most so long. */
    expect(player: Human, ms: number): void {
      player.awaited = { until: now() + ms, coming: true, played: 0 };
    },
    /** Call it whenever seats or pages may have changed: only once somebody waits the time counts. */
    count(): void {
      if (alone === !isThere()) return;
      alone = !alone;
      for (const { awaited } of players())
        if (awaited && !awaited.coming) awaited.until = patience();
    },
    isLate: ({ awaited }: Human): boolean => awaited !== undefined && awaited.until <= now(),
    hasLeft: ({ awaited }: Human): boolean =>
      awaited !== undefined && awaited.until + LEFT_MS <= now(),
  };
}
