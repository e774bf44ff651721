/** Whoever has held a seat idle for so long gives it to others, if there is no other. */
const ASLEEP_MS = 10 * 60_000;

interface Options<Seat> {
  /** Holds the seat without a bet or a hand. */
  sleeps(seat: Seat): boolean;
  /** Nobody finds a seat any more. */
  full(): boolean;
  standUp(seat: Seat): unknown;
}

/**
 * Keeps forgotten pages from closing a table: while it is full, whoever has slept longest stands up.
 * Call what it returns with all who sit there, after each change of the table.
 */
export function freeIdleSeats<Seat extends object>({ sleeps, full, standUp }: Options<Seat>) {
  const timers = new Map<Seat, NodeJS.Timeout>();
  const asleep = new Set<Seat>();
  const freeOne = (): void => {
    const [longest] = asleep;
    if (longest && full()) standUp(longest);
  };
  return (seats: Seat[]): void => {
    const sleeping = seats.filter(sleeps);
    for (const [seat, timer] of timers) {
      if (sleeping.includes(seat)) continue;
      clearTimeout(timer);
      timers.delete(seat);
      asleep.delete(seat);
    }
    for (const seat of sleeping) {
      if (timers.has(seat)) continue;
      const late = (): void => {
        asleep.add(seat);
        freeOne();
      };
      timers.set(seat, setTimeout(late, ASLEEP_MS).unref());
    }
    freeOne();
  };
}
