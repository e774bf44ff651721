/*
 * Draws the hub's tab for searching players, passing on the friend code and sending invitations.
 * `addTab` first puts everything in place, then hands the referral paragraph and the heading's
 * callback to `showReferrals`, which works on in the background. Results of copying are reported
 * through `hub.note`.
 */
import { el } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Hub } from './hub.ts';
import { noticeRow } from './phone-notices.ts';
import { searchField } from './search.ts';
import {
  copyButton,
  copyText,
  expectedBonus,
  invitation,
  shareButtons,
  showReferrals,
} from './share.ts';

/** Shows the tab for finding players, copying the player's friend code and inviting new people. */
export function addTab(hub: Hub): void {
  const title = el('h3', { class: 'label' });
  const offer = (bonus: number) => {
    title.textContent = `INVITĂ UN PRIETEN NOU · +${fmt(bonus)} PUNCTE`;
  };
  offer(expectedBonus());

  // Made once, so that the share buttons, the copied message and the link in the note belong to
  // the same invitation.
  const invite = invitation();
  const copyLink = async () => {
    if (await copyText(invite.message))
      hub.note('Mesajul cu linkul a fost copiat. Lipește-l într-o conversație.');
    else hub.note(invite.link);
  };
  const referrals = el('p', { class: 'vqNote' });

  // Replaces whatever the hub showed before, so the tab can be drawn again without leftovers.
  hub.content.replaceChildren(
    el('h3', { class: 'label' }, 'CAUTĂ UN PRIETEN'),
    ...searchField(hub),
    el('h3', { class: 'label' }, 'CODUL TĂU DE PRIETEN'),
    ownCode(hub),
    title,
    shareButtons(
      invite,
      copyButton(() => void copyLink()),
    ),
    referrals,
    noticeRow(),
  );
  // Not awaited: the player can use the tab while the referrals are still loading.
  void showReferrals(
    referrals,
    'Primești punctele când prietenul își face cont prin linkul tău.',
    offer,
  );
}

function ownCode(hub: Hub): HTMLElement {
  // The id is turned into text because it's both displayed and copied; it's empty if there's no
  // user.
  const id = String(VeskProfile.user()?.id ?? '');
  const copy = async () => {
    if (await copyText(id)) hub.note('Codul a fost copiat. Trimite-l prietenului tău.');
    else hub.note(`Codul tău de prieten: ${id}`);
  };
  return el(
    'div',
    { class: 'row' },
    el('b', { class: 'amount soc-code', 'data-noi18n': true }, id),
    el('p', { class: 'text' }, 'dă-l unui prieten ca să te adauge'),
    el('button', { type: 'button', class: 'button small gold', onClick: copy }, 'COPIAZĂ'),
  );
}
