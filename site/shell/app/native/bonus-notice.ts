import { fieldOf, record } from '../../../../logic/base/input.ts';
import { zoneOffset } from '../../../../logic/base/time-zone.ts';
import type { PhonePlugins } from '../../../base/bridge.ts';
import { fmt, translated } from '../../../base/text.ts';
import { VeskProfile } from '../../../player/profile.ts';
import { CHANNEL, LOOK, translatedNotice } from './notice-style.ts';

// Schedules a phone notification for the time when the next bonus is ready. The phone shows it even
// if the app is closed.

type Notices = PhonePlugins['notices'];

export const BONUS_NOTICE = 7001;
/** If the bonus time changes by less than this, the notification isn't scheduled again. */
const TOLERANCE_MS = 15_000;

export function openBonusChannel(notices: Notices): void {
  const description = translated('Anunță când bonusul gratuit e gata');
  notices
    .channel({ id: 'bonus', name: translated('Bonusuri'), description, ...CHANNEL })
    .catch(() => {});
}

/** Time of the scheduled notification; 0 if the bonus is ready, -1 if nothing is scheduled. */
let scheduledFor = -1;
let hasAskedPermission = false;

/**
 * Returns whether notifications may be shown at this time: in the portal's time zone, and not at
 * night.
 */
function isAllowedAt(at: number): boolean {
  const { from = 10, until, tz } = record(fieldOf(VeskProfile.settings(), 'timedBonus'));
  const hour = new Date(at + zoneOffset(String(tz || ''), at)).getUTCHours();
  return hour >= Number(from) && hour < (Number(until) || 20);
}

async function hasPermission(notices: Notices): Promise<boolean> {
  if ((await notices.allowed()) === 'granted') return true;
  if (hasAskedPermission) return false;
  hasAskedPermission = true;
  return (await notices.ask()) === 'granted';
}

async function plan(notices: Notices): Promise<void> {
  const drop = (state: 0 | -1) => {
    scheduledFor = state;
    return notices.cancel([BONUS_NOTICE]);
  };
  const isOff = fieldOf(fieldOf(VeskProfile.settings(), 'timedBonus'), 'notify') === false;
  if (isOff || VeskProfile.get().notifyBonus === false) return drop(-1);
  const { ready, left, amount } = VeskProfile.timedBonus();
  if (ready) {
    if (scheduledFor !== 0) await drop(0);
    return;
  }
  const at = Date.now() + left;
  if (!isAllowedAt(at)) return drop(-1);
  if (Math.abs(at - scheduledFor) < TOLERANCE_MS || !(await hasPermission(notices))) return;
  await drop(-1);
  await notices.schedule([
    {
      id: BONUS_NOTICE,
      channel: 'bonus',
      at: new Date(at),
      whileIdle: true,
      ...LOOK,
      ...translatedNotice(
        '🎁 Bonusul tău e gata!',
        `+${fmt(amount)} credite gratuite te așteaptă în Veskora. Intră și colectează-le!`,
      ),
    },
  ]);
  // Set only after the notification was scheduled, so that a failed attempt is repeated.
  scheduledFor = at;
}

export const planBonus = (notices: Notices): Promise<void> => plan(notices).catch(() => {});
