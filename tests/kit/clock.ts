/** Returns a clock that the test moves. Its timers run in order, without waiting. */
export function fakeClock() {
  let time = 0;
  const timers = new Map<object, { at: number; run: () => void }>();
  return {
    now: () => time,
    setTimeout(run: () => void, ms: number): object {
      const timer = {};
      timers.set(timer, { at: time + ms, run });
      return timer;
    },
    clearTimeout: (timer: object | number): void => void timers.delete(timer as object),
    /** Moves to the next timer and runs it. Returns false if there is none. */
    next(): boolean {
      const [first] = [...timers].sort(([, a], [, b]) => a.at - b.at);
      if (!first) return false;
      const [timer, { at, run }] = first;
      timers.delete(timer);
      time = at;
      run();
      return true;
    },
    /** Moves the clock forward and runs all timers that are due by then. */
    pass(ms: number): void {
      const until = time + ms;
      while ([...timers.values()].some(({ at }) => at <= until)) this.next();
      time = until;
    },
  };
}
