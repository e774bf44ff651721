// The only platform services that game logic may use: clock, timers and error log. Browsers and
// Node both have them, and tests can replace them.

type Timer = number | object;

interface Platform {
  setTimeout(run: () => void, ms: number): Timer;
  clearTimeout(timer: Timer | undefined): void;
  Date: { now(): number };
  performance: { now(): number };
  console: { error(...facts: unknown[]): void };
}

const platform = globalThis as unknown as Platform;

export type { Timer };

const offset = platform.Date.now() - platform.performance.now();
/**
 * Returns the time in milliseconds, for deadlines and countdowns. It ignores changes of the system
 * clock: if that is set back by an hour, a countdown must not last an hour longer.
 */
export const now = (): number => Math.round(offset + platform.performance.now());

export const later = (run: () => void, ms: number): Timer => platform.setTimeout(run, ms);
export const cancel = (timer: Timer | undefined): void => platform.clearTimeout(timer);
/** Logs an error that must not interrupt the running operation. */
export const logError = (error: unknown): void => platform.console.error(error);
