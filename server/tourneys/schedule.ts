import { dayStart } from '../base/week.ts';

export const MINUTE = 60_000;
export const DAY = 24 * 60 * MINUTE;

/** The next time that clocks in Romania show this hour. */
export function nextAt(dailyAt: string, now: number): number {
  const [hours, minutes] = dailyAt.split(':').map(Number);
  const time = Math.min(DAY - MINUTE, ((hours || 0) * 60 + (minutes || 0)) * MINUTE);
  // Counted back from midnight: clocks are changed at night, before any tournament.
  return [1, 2].map(days => dayStart(now, days) - (DAY - time)).find(at => at > now)!;
}

/** The next turn of what begins again after so many minutes, counted anew every day. */
export function nextTurn(everyMin: number, offsetMin: number, now: number): number {
  const step = Math.max(1, everyMin) * MINUTE;
  const first = dayStart(now) + offsetMin * MINUTE;
  const next = first + (Math.floor((now - first) / step) + 1) * step;
  return Math.min(next, dayStart(now, 1) + offsetMin * MINUTE);
}
