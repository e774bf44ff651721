// The few platform services that logic may use. Both the page and the game server have them,
// and tests replace them with a clock of their own.

type Timer = number | object;

interface Platform {
  setTimeout(run: () => void, ms: number): Timer;
  clearTimeout(timer: Timer | undefined): void;
  Date: { now(): number };
  console: { error(...facts: unknown[]): void };
}

const platform = globalThis as unknown as Platform;

export type { Timer };
export const now = (): number => platform.Date.now();
export const later = (run: () => void, ms: number): Timer => platform.setTimeout(run, ms);
export const cancel = (timer: Timer | undefined): void => platform.clearTimeout(timer);
/** Notes a fault that must not stop what is going on. */
export const report = (error: unknown): void => platform.console.error(error);
