import { RECONNECT_MS } from '../../logic/match/presence.ts';

/**
 * After this time without an open page, a player loses the seat or the position in a queue. Seats
 * at match tables have timeouts of their own.
 */
const MISSING_MS = 60_000;

interface Options {
  isHere(player: number): boolean;
  late(player: number): unknown;
  missing(player: number): unknown;
}

/**
 * Reports players who stay away: first as `late`, then as `missing`. Tracking starts when a
 * player's last page closes, or when a player without a page gets a seat.
 */
export function trackAbsences({ isHere, late, missing }: Options) {
  const timers = new Map<number, NodeJS.Timeout>();
  const end = (player: number): void => {
    clearTimeout(timers.get(player));
    timers.delete(player);
  };
  const after = (ms: number, player: number, run: () => unknown): void => {
    timers.set(player, setTimeout(run, ms).unref());
  };
  return {
    begin(player: number): void {
      end(player);
      if (isHere(player)) return;
      after(RECONNECT_MS, player, () => {
        after(MISSING_MS - RECONNECT_MS, player, () => {
          timers.delete(player);
          missing(player);
        });
        late(player);
      });
    },
    end,
  };
}
