import { PATIENCE_MS } from '../../logic/match/company.ts';

/** Whoever has no page for so long gives up seats and places in queues. */
const MISSING_MS = 60_000;

interface Options {
  isHere(player: number): boolean;
  late(player: number): unknown;
  missing(player: number): unknown;
}

/** Notices who stays away: players whose last page has closed, or who are on the way to their first. */
export function openAbsences({ isHere, late, missing }: Options) {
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
      after(PATIENCE_MS, player, () => {
        after(MISSING_MS - PATIENCE_MS, player, () => {
          timers.delete(player);
          missing(player);
        });
        late(player);
      });
    },
    end,
  };
}
