/** After being idle for this long, a player can lose the seat if the table is full. */
const ASLEEP_MS = 10 * 60_000;

interface Options<Seat> {
  /** Returns whether the player occupies the seat without playing. */
  sleeps(seat: Seat): boolean;
  /** Returns whether all seats are taken, so that one has to be freed. */
  full(): boolean;
  standUp(seat: Seat): unknown;
}

/**
 * Keeps forgotten browser tabs from blocking a full table: the player who has been idle for longest
 * loses the seat. Returns a function that must be called with all seated players after each change
 * of the table.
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
