import { fieldOf, record } from '../../../../logic/base/input.ts';
import { zoneOffset } from '../../../../logic/base/time-zone.ts';
import type { PhonePlugins } from '../../../base/bridge.ts';
import { fmt, translated } from '../../../base/text.ts';
import { VeskProfile } from '../../../player/profile.ts';
import { CHANNEL, LOOK, worded } from './looks.ts';

// The phone itself tells when the bonus can be collected, also while the app is closed.

type Notices = PhonePlugins['notices'];

export const BONUS_NOTICE = 7001;
/** Moments closer together than this are the same one. */
const SAME_MS = 15_000;

export function openBonusChannel(notices: Notices): void {
  const description = translated('Anunță când bonusul gratuit e gata');
  notices
    .channel({ id: 'bonus', name: translated('Bonusuri'), description, ...CHANNEL })
    .catch(() => {});
}

/** The moment that the notice stands for; 0 while the bonus is ready, -1 for none. */
let planned = -1;
let asked = false;

/** Nobody is woken at night: the hours are those of the portal, wherever the phone is. */
function inHours(at: number): boolean {
  const { from = 10, until, tz } = record(fieldOf(VeskProfile.settings(), 'timedBonus'));
  const hour = new Date(at + zoneOffset(String(tz || ''), at)).getUTCHours();
  return hour >= Number(from) && hour < (Number(until) || 20);
}

async function mayTell(notices: Notices): Promise<boolean> {
  if ((await notices.allowed()) === 'granted') return true;
  if (asked) return false;
  asked = true;
  return (await notices.ask()) === 'granted';
}

async function plan(notices: Notices): Promise<void> {
  const drop = (state: 0 | -1) => {
    planned = state;
    return notices.cancel([BONUS_NOTICE]);
  };
  const isOff = fieldOf(fieldOf(VeskProfile.settings(), 'timedBonus'), 'notify') === false;
  if (isOff || VeskProfile.get().notifyBonus === false) return drop(-1);
  const { ready, left, amount } = VeskProfile.timedBonus();
  if (ready) {
    if (planned !== 0) await drop(0);
    return;
  }
  const at = Date.now() + left;
  if (!inHours(at)) return drop(-1);
  if (Math.abs(at - planned) < SAME_MS || !(await mayTell(notices))) return;
  await drop(-1);
  await notices.schedule([
    {
      id: BONUS_NOTICE,
      channel: 'bonus',
      at: new Date(at),
      whileIdle: true,
      ...LOOK,
      ...worded(
        '🎁 Bonusul tău e gata!',
        `+${fmt(amount)} credite gratuite te așteaptă în Veskora. Intră și colectează-le!`,
      ),
    },
  ]);
  // Only now: after a failure the next occasion tries again.
  planned = at;
}

export const planBonus = (notices: Notices): Promise<void> => plan(notices).catch(() => {});
