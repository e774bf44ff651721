import { momentOf, ROMANIA, zoneOffset } from '../../logic/base/time-zone.ts';

export const DAY = 86_400_000;

/** Its UTC fields are what calendars in Romania show. */
const local = (at: number): Date => new Date(at + zoneOffset(ROMANIA, at));

/**
 * The first moment of a Romanian day, counted from that of `at`; or the one at which clocks there
 * show that they are `time` past midnight.
 */
export const dayStart = (at: number, days = 0, time = 0): number =>
  momentOf(ROMANIA, (Math.floor(local(at).getTime() / DAY) + days) * DAY + time);

let week = { from: 0, until: 0 };

/** Monday, 00:00 in Romania. */
export function weekStart(at: number): number {
  if (at < week.from || at >= week.until) {
    const weekday = (local(at).getUTCDay() + 6) % 7;
    week = { from: dayStart(at, -weekday), until: dayStart(at, 7 - weekday) };
  }
  return week.from;
}

export const monthStart = (at: number): number => dayStart(at, 1 - local(at).getUTCDate());
