/*
 * Builds the account page's settings area: settings, save bar, newsletter switch and account
 * deletion, in that order. The cards read the loaded account while being built, so the account has
 * to be loaded first. The newsletter switch goes to the server at once and then reloads the
 * account, apart from the save bar.
 */
import { el } from '../base/dom.ts';
import { switchButton } from '../shell/setting-rows.ts';
import { callServer } from './api.ts';
import { fmtDown } from './format.ts';
import { deleteAccount } from './forms.ts';
import { card } from './parts.ts';
import { saveBar, settingsCard } from './settings-card.ts';
import { account, loadAccount, runWithButton, showToast } from './state.ts';

export const settingsSection = (): HTMLElement[] => [
  settingsCard(),
  saveBar(),
  newsletterCard(),
  deletionCard(),
];

function newsletterCard(): HTMLElement {
  const { email, newsletter = false } = account().user;
  const text = 'Primește noutăți și bonusuri pe email';
  const change = async () => {
    // `newsletter` keeps its value from when the card was built, so it picks the direction of the
    // switch.
    if (newsletter) await callServer('POST /api/newsletter/off');
    else {
      const { amount } = await callServer('POST /api/newsletter', { consent: true });
      if (amount) showToast(`Te-ai abonat! +${fmtDown(amount)} credite`);
    }
    // Quiet, so that settings the player hasn't saved yet survive the reload.
    await loadAccount(true);
  };
  const button: HTMLButtonElement = switchButton(
    'swNews',
    text,
    newsletter,
    () => void runWithButton(button, change),
  );
  // Without an email address the switch can't be used, even if the newsletter is on.
  button.disabled = !email;
  return card(
    'Newsletter',
    '',
    el(
      'div',
      { class: 'line' },
      button,
      el('span', {}, text, !email && ' (ai nevoie de o adresă de email)'),
    ),
  );
}

function deletionCard(): HTMLElement {
  const made = card(
    'Ștergerea contului',
    '',
    el(
      'div',
      { class: 'line' },
      el(
        'p',
        {},
        'Contul, creditele, nivelul, prietenii și mesajele se șterg definitiv. Nu se pot recupera.',
      ),
      el(
        'button',
        { type: 'button', id: 'delAcc', class: 'button small danger', onClick: deleteAccount },
        'Șterge contul',
      ),
    ),
  );
  made.classList.add('danger');
  return made;
}
