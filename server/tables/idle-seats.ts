/** After being idle for this long, a player can lose the seat if the table is full. */
const IDLE_MS = 10 * 60_000;

interface Options<Seat> {
  /** Returns whether the player occupies the seat without playing. */
  isIdle(seat: Seat): boolean;
  /** Returns whether all seats are taken, so that one has to be freed. */
  isFull(): boolean;
  standUp(seat: Seat): unknown;
}

/**
 * Keeps forgotten browser tabs from blocking a full table: the player who has been idle for longest
 * loses the seat. Returns a function that must be called with all seated players after each change
 * of the table.
 */
export function freeIdleSeats<Seat extends object>({ isIdle, isFull, standUp }: Options<Seat>) {
  const timers = new Map<Seat, NodeJS.Timeout>();
  const idleTooLong = new Set<Seat>();
  const freeOne = (): void => {
    const [longest] = idleTooLong;
    if (longest && isFull()) standUp(longest);
  };
  return (seats: Seat[]): void => {
    const idleSeats = seats.filter(isIdle);
    for (const [seat, timer] of timers) {
      if (idleSeats.includes(seat)) continue;
      clearTimeout(timer);
      timers.delete(seat);
      idleTooLong.delete(seat);
    }
    for (const seat of idleSeats) {
      if (timers.has(seat)) continue;
      const late = (): void => {
        idleTooLong.add(seat);
        freeOne();
      };
      timers.set(seat, setTimeout(late, IDLE_MS).unref());
    }
    freeOne();
  };
}
