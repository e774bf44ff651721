import { record } from '../../../logic/base/input.ts';
import { el } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { device, today } from '../../base/storage.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { mayOffer, reserveToday } from '../daily-offer.ts';
import { atPause } from '../pause.ts';
import { showDialog } from './dialog.ts';

const KEY = 'vq_saveTip';
let waiting = false;

const isGuest = (): boolean => VeskProfile.mode === 'remote' && VeskProfile.user()?.guest === true;

const readCount = () => {
  const { n, next, day } = record(device.readJson(KEY));
  return { n: Number(n) || 0, next: Number(next) || 25, day };
};

function offer(): void {
  const credit = el('b', {}, fmt(VeskProfile.get().credit));
  showDialog({
    kind: 'save',
    sign: '💾',
    title: 'Salvează-ți creditele',
    lines: [
      el(
        'p',
        {},
        'Joci ca invitat: dacă schimbi telefonul sau ștergi datele browserului, pierzi ',
        credit,
        ' credite și nivelul.',
      ),
      VeskProfile.authConfig().google
        ? 'Cu un cont gratuit le păstrezi pe toate, pe site și în aplicație. Durează câteva secunde cu Google.'
        : 'Cu un cont gratuit le păstrezi pe toate, pe site și în aplicație.',
    ],
    choices: [
      {
        text: 'SALVEAZĂ – FĂ CONT GRATUIT',
        look: 'gold',
        press: () => scope.VeskAccount?.open(),
      },
      { text: 'MAI TÂRZIU' },
    ],
  });
}

/**
 * Counts a guest's rounds and offers an account from time to time, because guests lose their
 * progress if they change the device.
 */
export function countPlay(): void {
  if (!isGuest()) return;
  const count = readCount();
  count.n += 1;
  device.writeJson(KEY, count);
  if (waiting || count.n < count.next || count.day === today() || !mayOffer('progress')) return;
  waiting = true;
  atPause(() => {
    waiting = false;
    if (!isGuest() || !mayOffer('progress')) return;
    reserveToday('progress');
    const { n } = readCount();
    device.writeJson(KEY, { n, next: n + 100, day: today() });
    offer();
  });
}
