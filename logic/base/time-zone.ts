/** Days, weeks and tournaments begin by clocks in Romania, wherever players and servers are. */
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

/** Milliseconds to add to UTC for the zone's clock time; an unknown zone gives the device's. */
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

/** The moment at which clocks in the zone show that time, which is given as if it were UTC. */
export function momentOf(zone: string, shown: number): number {
  const guess = shown - zoneOffset(zone, shown);
  // Once more from there: on the days of a clock change the first guess is an hour off.
  return shown - zoneOffset(zone, guess);
}

/** Its UTC fields are what calendars and clocks in Romania show. */
export const inRomania = (at: number): Date => new Date(at + zoneOffset(ROMANIA, at));

/** Hours and minutes, as clocks in Romania show them. */
export const clockTime = (at: number): string => inRomania(at).toISOString().slice(11, 16);

/**
 * The first moment of a Romanian day, counted from that of `at`; or the one at which clocks there
 * show that they are `time` past midnight.
 */
export const dayStart = (at: number, days = 0, time = 0): number =>
  momentOf(ROMANIA, inRomania(at).setUTCHours(24 * days, 0, 0, time));
