const DAY = 86_400_000;
const clock = new Intl.DateTimeFormat('en-GB', {
  timeZone: 'Europe/Bucharest',
  hourCycle: 'h23',
  ...{ year: 'numeric', month: 'numeric', day: 'numeric' },
  ...{ hour: 'numeric', minute: 'numeric', second: 'numeric' },
});

/** How far clocks in Romania are ahead of UTC at that moment. */
function ahead(at: number): number {
  const shown = Object.fromEntries(clock.formatToParts(at).map(part => [part.type, +part.value]));
  const { year, month, day, hour, minute, second } = shown;
  return Date.UTC(year, month - 1, day, hour, minute, second) - Math.floor(at / 1000) * 1000;
}

/** The first moment of a Romanian day, counted from that of `at`. */
export function dayStart(at: number, days = 0): number {
  const midnight = (Math.floor((at + ahead(at)) / DAY) + days) * DAY;
  // Summer time may begin or end in between, so the offset is taken near the result.
  return midnight - ahead(midnight - ahead(midnight));
}

let week = { from: 0, until: 0 };

/** Monday, 00:00 in Romania. */
export function weekStart(at: number): number {
  if (at < week.from || at >= week.until) {
    const weekday = (new Date(at + ahead(at)).getUTCDay() + 6) % 7;
    week = { from: dayStart(at, -weekday), until: dayStart(at, 7 - weekday) };
  }
  return week.from;
}
