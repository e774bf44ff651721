import { el } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { dialog } from './layer.ts';
import {
  copyText,
  expectedBonus,
  invitation,
  mailButton,
  shareButtons,
  showReferrals,
} from './share.ts';

/** Shows a window for inviting people who have no account yet. */
export function showInvite(host?: HTMLElement): void {
  const invite = invitation();
  const amount = el('b', {}, `${fmt(expectedBonus())} puncte`);
  const status = el('p', { class: 'soc-note', role: 'status' });
  const referrals = el('p', { class: 'vqNote' });

  const link = el('input', {
    class: 'input',
    readonly: true,
    'aria-label': 'Linkul tău de invitație',
  });
  link.value = invite.link;
  link.addEventListener('click', () => link.select());

  const copy = async () => {
    if (await copyText(invite.message)) {
      status.textContent = 'Mesajul cu linkul a fost copiat. Lipește-l într-o conversație.';
      return;
    }
    link.select();
    status.textContent = document.execCommand('copy')
      ? 'Linkul a fost copiat.'
      : 'Ține apăsat pe link ca să-l copiezi.';
  };

  dialog(host, 'INVITĂ UN PRIETEN', [
    el(
      'p',
      { class: 'soc-gift' },
      'Primești ',
      amount,
      ' pentru fiecare prieten care își face cont prin linkul tău',
      invite.game && ` (linkul duce direct la ${invite.game})`,
      '.',
    ),
    VeskProfile.mode !== 'remote' &&
      el('p', { class: 'error-text' }, 'Conectează-te la server (cont) ca să primești bonusul.'),
    el(
      'div',
      { class: 'soc-link' },
      el('label', { class: 'field' }, 'Linkul tău de invitație', link),
      el('button', { type: 'button', class: 'button small gold', onClick: copy }, 'COPIAZĂ'),
    ),
    shareButtons(invite, mailButton(invite)),
    status,
    referrals,
    el(
      'p',
      { class: 'vqNote' },
      'Bonusul se dă o singură dată pentru fiecare prieten nou, după ce își face cont (email confirmat, Google sau Facebook). Nu se dă pentru conturi făcute pe același telefon.',
    ),
  ]);

  if (VeskProfile.mode === 'remote')
    void showReferrals(
      referrals,
      'Încă n-a venit nimeni prin linkul tău. Trimite-l prietenilor!',
      bonus => {
        amount.textContent = `${fmt(bonus)} puncte`;
      },
    );
}
