/*
 * Fills the content of the social window with a player search, the player's own code and an
 * invitation. The tab is drawn at once with an expected bonus; `showReferrals` then runs without
 * being awaited and gets the elements and the callback with which it can update them.
 */
import { el } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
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
import type { SocialWindow } from './social-window.ts';

/** Shows the tab for finding players, copying the player's friend code and inviting new people. */
export function addTab(social: SocialWindow): void {
  const title = el('h3', { class: 'label' });
  // Kept as a function because the heading may be written twice: now with the expected bonus, and
  // again whenever `showReferrals` calls it.
  const offer = (bonus: number) => {
    title.textContent = `INVITĂ UN PRIETEN NOU · +${fmt(bonus)} PUNCTE`;
  };
  offer(expectedBonus());

  const invite = invitation();
  // If copying fails, the note shows the bare link, so that the player can still copy it by hand.
  const copyLink = async () => {
    if (await copyText(invite.message))
      social.note('Mesajul cu linkul a fost copiat. Lipește-l într-o conversație.');
    else social.note(invite.link);
  };
  // Stays empty until `showReferrals` fills it.
  const referrals = el('p', { class: 'vqNote' });

  social.content.replaceChildren(
    el('h3', { class: 'label' }, 'CAUTĂ UN PRIETEN'),
    ...searchField(social),
    el('h3', { class: 'label' }, 'CODUL TĂU DE PRIETEN'),
    ownCode(social),
    title,
    shareButtons(
      invite,
      copyButton(() => void copyLink()),
    ),
    referrals,
    noticeRow(),
  );
  void showReferrals(
    referrals,
    'Primești punctele când prietenul își face cont prin linkul tău.',
    offer,
  );
}

/**
 * Without a user the code is an empty text. As with the link, the note shows the code itself if it
 * can't be copied.
 */
function ownCode(social: SocialWindow): HTMLElement {
  const id = String(VeskProfile.user()?.id ?? '');
  const copy = async () => {
    if (await copyText(id)) social.note('Codul a fost copiat. Trimite-l prietenului tău.');
    else social.note(`Codul tău de prieten: ${id}`);
  };
  return el(
    'div',
    { class: 'row' },
    el('b', { class: 'amount soc-code', 'data-noi18n': true }, id),
    el('p', { class: 'text' }, 'dă-l unui prieten ca să te adauge'),
    el('button', { type: 'button', class: 'button small gold', onClick: copy }, 'COPIAZĂ'),
  );
}
