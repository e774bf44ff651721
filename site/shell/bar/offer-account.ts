import { record } from '../../../logic/base/input.ts';
import { el } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { device, today } from '../../base/storage.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { dialogIsOpen, showDialog } from './dialog.ts';

const KEY = 'vq_saveTip';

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
      'Cu un cont gratuit le păstrezi pe toate, pe site și în aplicație. Durează câteva secunde cu Google.',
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

/** A guest's progress hangs on this device: from time to time an account is offered. */
export function countPlay(): void {
  if (VeskProfile.mode !== 'remote' || VeskProfile.user()?.guest !== true) return;
  const stored = record(device.readJson(KEY));
  const n = (Number(stored.n) || 0) + 1;
  const due = n >= (Number(stored.next) || 25) && stored.day !== today();
  if (due && !dialogIsOpen()) {
    device.writeJson(KEY, { n, next: n + 100, day: today() });
    offer();
  } else device.writeJson(KEY, { ...stored, n });
}
