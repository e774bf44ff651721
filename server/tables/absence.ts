/** Whoever has no page for so long gives up seats and places in queues. */
const MISSING_MS = 60_000;

/** Notices who stays away: players whose last page has closed, or who are on the way to their first. */
export function openAbsences(
  isHere: (player: number) => boolean,
  missing: (player: number) => unknown,
) {
  const timers = new Map<number, NodeJS.Timeout>();
  const end = (player: number): void => {
    clearTimeout(timers.get(player));
    timers.delete(player);
  };
  return {
    begin(player: number): void {
      end(player);
      if (isHere(player)) return;
      const look = () => {
        timers.delete(player);
        missing(player);
      };
      timers.set(player, setTimeout(look, MISSING_MS).unref());
    },
    end,
  };
}
