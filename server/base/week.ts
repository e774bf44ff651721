import { ROMANIA, zoneOffset } from '../../logic/base/time-zone.ts';

export const DAY = 86_400_000;

const ahead = (at: number): number => zoneOffset(ROMANIA, at);
/** Its UTC fields are what calendars in Romania show. */
const local = (at: number): Date => new Date(at + ahead(at));

/**
 * The first moment of a Romanian day, counted from that of `at`; or the one at which clocks there
 * show that they are `time` past midnight.
 */
export function dayStart(at: number, days = 0, time = 0): number {
  const shown = (Math.floor((at + ahead(at)) / DAY) + days) * DAY + time;
  // Summer time may begin or end in between, so the offset is taken near the result.
  return shown - ahead(shown - ahead(shown));
}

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
