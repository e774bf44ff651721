import { scope } from '../../base/scope.ts';

/**
 * Formats a date in the player's language, because the dictionaries don't contain names of months.
 */
export const dateOf = (time: Date | number, parts: Intl.DateTimeFormatOptions): string =>
  new Date(time).toLocaleDateString(scope.VeskI18n?.lang() ?? 'ro', parts);

const two = (n: number): string => String(n).padStart(2, '0');

/** Returns the time of day, with the date in front of it if that isn't today. */
export function clock(ts?: number): string {
  const time = new Date(ts ?? Date.now());
  const hours = `${two(time.getHours())}:${two(time.getMinutes())}`;
  if (time.toDateString() === new Date().toDateString()) return hours;
  return `${dateOf(time, { day: 'numeric', month: 'short' })} ${hours}`;
}

/** Returns how long ago a player was last online. */
export function timeAgo(ts?: number | null): string {
  const seconds = ts ? (Date.now() - ts) / 1000 : Number.NaN;
  if (!(seconds >= 0)) return 'offline';
  if (seconds < 3600) return `acum ${Math.max(1, Math.round(seconds / 60))} min`;
  if (seconds < 86_400) {
    const hours = Math.round(seconds / 3600);
    return hours === 1 ? 'acum o oră' : `acum ${hours} ore`;
  }
  const days = Math.floor(seconds / 86_400);
  if (days === 1) return 'ieri';
  return days < 30 ? `acum ${days} zile` : 'de mult';
}
