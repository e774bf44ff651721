const DAY = 86_400_000;
const clock = new Intl.DateTimeFormat('en-GB', {
  timeZone: 'Europe/Bucharest',
  hourCycle: 'h23',
  ...{ year: 'numeric', month: 'numeric', day: 'numeric' },
  ...{ hour: 'numeric', minute: 'numeric', second: 'numeric' },
});

/** What a clock in Romania shows at that moment, as if it were UTC. */
function wallClock(at: number): number {
  const shown = Object.fromEntries(clock.formatToParts(at).map(part => [part.type, +part.value]));
  const { year, month, day, hour, minute, second } = shown;
  return Date.UTC(year, month - 1, day, hour, minute, second);
}

/** The first moment of a Romanian day, counted from that of `at`. */
export function dayStart(at: number, days = 0): number {
  const midnight = Math.floor(wallClock(at) / DAY) * DAY + days * DAY;
  // Summer time may begin or end between the two moments, so the offset is taken at the result.
  const guess = midnight - (wallClock(at) - at);
  return Math.round((midnight - (wallClock(guess) - guess)) / 1000) * 1000;
}

let week = { from: 0, until: 0 };

/** Monday, 00:00 in Romania. */
export function weekStart(at: number): number {
  if (at < week.from || at >= week.until) {
    const weekday = (new Date(wallClock(at)).getUTCDay() + 6) % 7;
    week = { from: dayStart(at, -weekday), until: dayStart(at, 7 - weekday) };
  }
  return week.from;
}
