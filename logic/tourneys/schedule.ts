import { dayStart } from '../base/time-zone.ts';

export const MINUTE = 60_000;
export const DAY = 24 * 60 * MINUTE;
/**
 * Maximum delay of a tournament's start, for example after a restart of the server. With a longer
 * delay, the tournament is cancelled, because its players have probably left.
 */
const LATE_MS = 5 * MINUTE;

export const isLate = (startAt: number, now: number): boolean => now > startAt + LATE_MS;

/** Returns the next time at which clocks in Romania show `dailyAt`. */
export function nextDailyStart(dailyAt: string, now: number): number {
  const [hours, minutes] = dailyAt.split(':').map(Number);
  const time = Math.min(DAY - MINUTE, ((hours || 0) * 60 + (minutes || 0)) * MINUTE);
  return [0, 1].map(days => dayStart(now, days, time)).find(at => at > now)!;
}

/**
 * Returns the next start of a tournament that repeats every `everyMin` minutes. Each day, the first
 * one starts `offsetMin` minutes after midnight.
 */
export function nextRepeatedStart(everyMin: number, offsetMin: number, now: number): number {
  const step = Math.max(1, everyMin) * MINUTE;
  const first = dayStart(now) + offsetMin * MINUTE;
  const next = first + (Math.floor((now - first) / step) + 1) * step;
  return Math.min(next, dayStart(now, 1) + offsetMin * MINUTE);
}
