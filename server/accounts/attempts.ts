import { Refusal } from '../api.ts';

const PAUSE_MS = 15 * 60_000;

/** Counts what may be tried only so often. */
export function openAttempts(now: () => number) {
  const tried = new Map<string, { count: number; until: number }>();

  return {
    /** Refuses once `most` attempts were counted within a quarter of an hour. */
    check(key: string, most: number): void {
      const past = tried.get(key);
      if (past && past.until > now() && past.count >= most) {
        throw new Refusal('Prea multe încercări. Mai încearcă peste câteva minute.', 429);
      }
    },
    count(key: string): void {
      for (const [old, { until }] of tried) if (until <= now()) tried.delete(old);
      const past = tried.get(key);
      if (past) past.count++;
      else tried.set(key, { count: 1, until: now() + PAUSE_MS });
    },
    forget: (key: string): boolean => tried.delete(key),
  };
}

export type Attempts = ReturnType<typeof openAttempts>;
