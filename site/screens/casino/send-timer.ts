/** Maximum time until a change is sent, even if the player keeps making changes. */
const MAX_DELAY_MS = 1000;
/**
 * If betting closes within this time, changes are sent at once. With a slow connection, both the
 * table's remaining time and the bets arrive late.
 */
const CLOSING_MS = 1000;

/**
 * Delays sending until the player pauses for `pauseMs`, so that chips placed quickly are sent
 * together.
 */
export function sendTimer(pauseMs: number, send: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let latest = 0;
  let closesAt = Number.POSITIVE_INFINITY;

  return {
    /** Whether there are unsent changes. */
    get isRunning(): boolean {
      return timer !== undefined;
    },
    /** Sets how long the table still accepts bets. */
    closesIn(ms: number): void {
      closesAt = performance.now() + ms;
    },
    /** Call this after each change. */
    restart(): void {
      const now = performance.now();
      if (timer === undefined) latest = now + MAX_DELAY_MS;
      clearTimeout(timer);
      timer = setTimeout(send, Math.min(now + pauseMs, latest, closesAt - CLOSING_MS) - now);
    },
    stop(): void {
      clearTimeout(timer);
      timer = undefined;
    },
  };
}
