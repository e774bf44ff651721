/** Days, weeks and tournaments start by Romanian time, wherever the players and the server are. */
export const ROMANIA = 'Europe/Bucharest';

const converters = new Map<string, Intl.DateTimeFormat>();

function converter(zone: string): Intl.DateTimeFormat {
  let found = converters.get(zone);
  if (!found) {
    const number = 'numeric';
    found = new Intl.DateTimeFormat('en-US', {
      timeZone: zone,
      hourCycle: 'h23',
      year: number,
      month: number,
      day: number,
      hour: number,
      minute: number,
      second: number,
    });
    converters.set(zone, found);
  }
  return found;
}

/**
 * Returns the time zone's offset from UTC in milliseconds. For an unknown zone, returns the offset
 * of this device.
 */
export function zoneOffset(zone: string, at: number): number {
  try {
    const part: Record<string, number> = {};
    for (const { type, value } of converter(zone || ROMANIA).formatToParts(at)) {
      part[type] = Number(value);
    }
    const { year, month, day, hour, minute, second } = part;
    return Date.UTC(year, month - 1, day, hour % 24, minute, second) - Math.floor(at / 1000) * 1000;
  } catch {
    return -new Date(at).getTimezoneOffset() * 60_000;
  }
}

/**
 * Converts a local time of the zone to a timestamp. `shown` is the local time, encoded as if it
 * were UTC.
 */
export function fromLocalTime(zone: string, shown: number): number {
  const guess = shown - zoneOffset(zone, shown);
  // Look up the offset again at the guessed time: near a clock change, the guess can be an hour
  // off.
  return shown - zoneOffset(zone, guess);
}

/** Returns a date whose UTC fields contain the local time in Romania. */
export const toRomanianTime = (at: number): Date => new Date(at + zoneOffset(ROMANIA, at));

/** Formats the local time in Romania as hours and minutes, such as "20:05". */
export const clockTime = (at: number): string => toRomanianTime(at).toISOString().slice(11, 16);

/**
 * Returns the start of a Romanian day, `days` after the day of `at`. With `time`, returns the
 * moment at which Romanian clocks show that many milliseconds after midnight.
 */
export const dayStart = (at: number, days = 0, time = 0): number =>
  fromLocalTime(ROMANIA, toRomanianTime(at).setUTCHours(24 * days, 0, 0, time));
