import { list } from '../base/input.ts';
import type { ProfileSnapshot } from '../base/records.ts';
import { fromLocalTime, zoneOffset } from '../base/time-zone.ts';

// The free bonuses. `nextBonusAt` is the time of the next timed bonus in milliseconds, but its last
// three digits hold a counter: the number of bonuses claimed on the day of the last claim.

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

interface TimedBonus {
  amount: number;
  everyMin: number;
  perDay: number;
  from: number;
  until: number;
  tz: string;
}
interface BonusSettings {
  loginBonus: number[];
  timedBonus: TimedBonus;
}

type BonusState =
  | { ready: true; left: 0; amount: number }
  | { ready: false; left: number; amount: number; nextAt: number; nextLabel: string };

/** Returns the amount of the welcome bonus that the player can claim now, or 0. */
export function launchBonus(
  { loginBonus }: Pick<BonusSettings, 'loginBonus'>,
  prof: Partial<ProfileSnapshot>,
): number {
  return Number(list(loginBonus)[prof.loginClaimed ?? 0]) || 0;
}

/**
 * Returns the stored time of the next bonus, or 0 if it is later than any bonus can be. Such a time
 * was stored while the clock was wrong, and would block the bonus until then.
 */
export function validNextBonus(
  { timedBonus: bonus }: Pick<BonusSettings, 'timedBonus'>,
  nextBonusAt: number,
  now: number,
): number {
  const furthest = now + everyMin(bonus) * MINUTE + 2 * DAY;
  return nextBonusAt > furthest ? 0 : nextBonusAt;
}

export function timedBonus(
  { timedBonus: bonus }: Pick<BonusSettings, 'timedBonus'>,
  prof: Partial<ProfileSnapshot>,
  now: number,
): BonusState {
  const { amount } = bonus;
  const at = nextInWindow(bonus, Math.max(now, wholeSecond(prof.nextBonusAt ?? 0)));
  if (at <= now) return { ready: true, left: 0, amount };
  const left = Math.max(at - now, SECOND);
  return { ready: false, left, amount, nextAt: at, nextLabel: timeLabel(bonus, at, now) };
}

/** Pays the timed bonus if it is due; returns the credits paid. */
export function claimTimed(
  settings: Pick<BonusSettings, 'timedBonus'>,
  prof: Pick<ProfileSnapshot, 'credit'> & Partial<ProfileSnapshot>,
  now: number,
): number {
  const bonus = settings.timedBonus;
  if (!timedBonus(settings, prof, now).ready) return 0;

  // The interval must be whole seconds, because the last three digits of `nextBonusAt` count the
  // bonuses that the player has claimed today.
  const gap = Math.max(wholeSecond(everyMin(bonus) * MINUTE), SECOND);
  const previous = prof.nextBonusAt ?? 0;
  const count = previous % SECOND;
  const today = localTime(bonus, now).day;
  const again = count > 0 && localTime(bonus, previous - count - gap).day === today;
  const claims = again ? count + 1 : 1;

  prof.credit += bonus.amount;
  prof.nextBonusAt =
    claims >= Math.max(Number(bonus.perDay) || 2, 1)
      ? atLocal(bonus, today + 1, hours(bonus).from)
      : wholeSecond(now) + gap + Math.min(claims, 999);
  return bonus.amount;
}

export function bonusText({ timedBonus: bonus }: Pick<BonusSettings, 'timedBonus'>): string {
  const { from, until } = hours(bonus);
  const every = Math.round((everyMin(bonus) / 60) * 10) / 10;
  const times = bonus.perDay || 2;
  return `la fiecare ${every} ore, de cel mult ${times} ori pe zi, între ${clock(from)} și ${clock(until)}`;
}

const wholeSecond = (t: number): number => Math.floor(t / SECOND) * SECOND;
const everyMin = (bonus: TimedBonus): number => Math.max(Number(bonus.everyMin) || 240, 1);
const two = (n: number): string => String(n).padStart(2, '0');
const clock = (hour: number): string => `${two(hour)}:00`;

/** Returns the hours between which the timed bonus can be claimed each day. */
function hours(bonus: TimedBonus) {
  const opens = Number(bonus.from ?? 10);
  const from = opens >= 0 ? Math.min(opens, 23) : 10;
  return { from, until: Math.max(Math.min(Number(bonus.until) || 20, 24), from + 1) };
}

/** Returns t if bonuses can be claimed at that time, otherwise the next time at which they can. */
function nextInWindow(bonus: TimedBonus, t: number): number {
  const { from, until } = hours(bonus);
  const { day, hour } = localTime(bonus, t);
  if (hour < from) return atLocal(bonus, day, from);
  if (hour >= until) return atLocal(bonus, day + 1, from);
  return t;
}

function timeLabel(bonus: TimedBonus, at: number, now: number): string {
  const { day, wall } = localTime(bonus, at);
  const ahead = day - localTime(bonus, now).day;
  const date = new Date(wall);
  const later = `pe ${date.getUTCDate()}.${two(date.getUTCMonth() + 1)}`;
  const when = ['azi', 'mâine'][ahead] ?? later;
  return `${when} la ${two(date.getUTCHours())}:${two(date.getUTCMinutes())}`;
}

/**
 * Converts t to day and hour in the bonus time zone. `wall` is the local time, encoded as if it
 * were UTC.
 */
function localTime(bonus: TimedBonus, t: number) {
  const wall = t + zoneOffset(bonus.tz, t);
  const day = Math.floor(wall / DAY);
  return { wall, day, hour: (wall - day * DAY) / HOUR };
}

/** Converts a day and hour in the bonus time zone to a timestamp. */
const atLocal = (bonus: TimedBonus, day: number, hour: number): number =>
  fromLocalTime(bonus.tz, day * DAY + hour * HOUR);
