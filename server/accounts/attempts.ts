import { Refusal } from '../web/api.ts';

/** To one address, whatever they are about: anybody may name an address that is not theirs. */
export const MOST_MAILS = 5;

/** Of one password. */
export const MOST_TRIES = 10;

const PAUSE_MS = 15 * 60_000;

/** Counts what may be tried only so often. */
export function openAttempts(now: () => number) {
  const tried = new Map<string, { count: number; until: number }>();

  return {
    /** Counts one more; refuses when there were `most` within a quarter of an hour. */
    count(key: string, most: number): void {
      // The oldest stand first.
      for (const [old, { until }] of tried) {
        if (until > now()) break;
        tried.delete(old);
      }
      const past = tried.get(key);
      if (!past) tried.set(key, { count: 1, until: now() + PAUSE_MS });
      else if (past.count < most) past.count++;
      else throw new Refusal('Prea multe încercări. Mai încearcă peste câteva minute.', 429);
    },
    forget: (key: string): boolean => tried.delete(key),
  };
}

export type Attempts = ReturnType<typeof openAttempts>;
