import { dayStart, toRomanianTime } from '../../logic/base/time-zone.ts';

export const DAY = 86_400_000;

let week = { from: 0, until: 0 };

/** Returns the start of the week: Monday, 00:00 in Romania. */
export function weekStart(at: number): number {
  if (at < week.from || at >= week.until) {
    const weekday = (toRomanianTime(at).getUTCDay() + 6) % 7;
    week = { from: dayStart(at, -weekday), until: dayStart(at, 7 - weekday) };
  }
  return week.from;
}

export const monthStart = (at: number): number => dayStart(at, 1 - toRomanianTime(at).getUTCDate());
