const PAUSE_MS = 10_000;
const LONGEST_PAUSE_MS = 600_000;

/** Remembers what has failed, and when to try it again. */
export interface Retries {
  hasFailed(key: string): boolean;
  isPaused(key: string): boolean;
  /**
   * Starts a pause, twice as long as the previous one. Returns whether the reason differs from the
   * previous one.
   */
  pause(key: string, reason: string): boolean;
  /** Forgets the failures, because an attempt has succeeded. */
  clear(key: string): void;
}

export function openRetries(): Retries {
  const failures = new Map<string, { reason: string; ms: number; until: number }>();
  const isPaused = (key: string): boolean => (failures.get(key)?.until ?? 0) > performance.now();
  return {
    isPaused,
    hasFailed: key => failures.has(key),
    pause(key, reason) {
      // Simultaneous attempts that fail together count as one failure.
      if (isPaused(key)) return false;
      const last = failures.get(key);
      const ms = last ? Math.min(2 * last.ms, LONGEST_PAUSE_MS) : PAUSE_MS;
      failures.set(key, { reason, ms, until: performance.now() + ms });
      return last?.reason !== reason;
    },
    clear: key => failures.delete(key),
  };
}
