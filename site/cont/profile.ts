import { el } from '../base/dom.ts';
import { type IconName, icon } from '../base/icons.ts';
import { callServer } from './api.ts';
import { colourOf, drawAvatar } from './avatars.ts';
import { claimBonus, nextBonus } from './bonus.ts';
import { fmtDown } from './format.ts';
import { changeEmail, changeName, changePassword, pickAvatar, returnTarget } from './forms.ts';
import { gamesAddress } from './leave.ts';
import { card, name } from './parts.ts';
import { go } from './sections.ts';
import { saveBar, settingsCard } from './settings-card.ts';
import { account, loadAccount, runWithButton, showToast } from './state.ts';

export const profileSection = (): HTMLElement[] => [
  el('div', { class: 'pair' }, aboutCard(), settingsCard()),
  actionsCard(),
  saveBar(),
];

const change = (id: string, text: string, press: () => void): HTMLElement =>
  el('button', { type: 'button', id, class: 'button small alt', onClick: press }, text);

const fact = (label: string, value: (Node | string)[], button: HTMLElement): HTMLElement =>
  el(
    'div',
    { class: 'line' },
    el('span', { class: 'what' }, label),
    el('span', { class: 'value' }, ...value),
    button,
  );

function aboutCard(): HTMLElement {
  const { user, settings } = account();
  const { email, emailVerified, hasPassword } = user;
  const provider = user.google
    ? 'Google'
    : user.facebook
      ? 'Facebook'
      : user.apple
        ? 'Apple'
        : 'contul social';
  const confirmed = el(
    'span',
    { class: `tag ${emailVerified ? 'good' : 'bad'}` },
    emailVerified ? 'confirmat' : 'neconfirmat',
  );
  return card(
    'Informații cont',
    '',
    el(
      'div',
      { class: 'portrait' },
      el(
        'span',
        { id: 'avBig', class: 'avatar', style: `--color:${colourOf(settings.avatar)}` },
        drawAvatar(settings.avatar),
      ),
      el(
        'button',
        {
          type: 'button',
          id: 'avEdit',
          class: 'round',
          'aria-label': 'Schimbă avatarul',
          title: 'Schimbă avatarul',
          onClick: pickAvatar,
        },
        icon('pencil'),
      ),
    ),
    fact('Nume utilizator:', [name(user.name)], change('chName', 'Schimbă', changeName)),
    fact(
      'Email:',
      email ? [name(email), ' ', confirmed] : ['fără email'],
      change('chEmail', 'Schimbă', changeEmail),
    ),
    fact(
      'Parolă:',
      [hasPassword ? '••••••••' : `fără parolă (intri cu ${provider})`],
      change('chPass', hasPassword ? 'Schimbă' : 'Setează', changePassword),
    ),
    Boolean(email) && !emailVerified && confirmNote(),
  );
}

function confirmNote(): HTMLElement {
  const button = el(
    'button',
    { type: 'button', id: 'resend', class: 'button small' },
    'Retrimite emailul',
  );
  button.addEventListener('click', () => {
    void runWithButton(button, async () => {
      const { already } = await callServer('POST /api/auth/verify/resend', returnTarget());
      showToast(already ? 'Emailul e deja confirmat.' : 'Ți-am trimis din nou emailul ✓');
      if (already) await loadAccount(true);
    });
  });
  return el(
    'div',
    { class: 'line' },
    el(
      'p',
      { class: 'note' },
      account().user.regBonusPending
        ? 'Confirmă adresa din email și primești bonusul de înregistrare.'
        : 'Confirmă adresa din emailul primit.',
    ),
    button,
  );
}

function tile(sign: IconName, title: string, text: string | Node, press: () => void, id?: string) {
  return el(
    'button',
    { type: 'button', id, class: 'pane quiet tile', onClick: press },
    icon(sign),
    el('b', {}, title),
    el('span', {}, text),
  );
}

function actionsCard(): HTMLElement {
  const { bonus, level } = account();
  return card(
    'Acțiuni rapide',
    '',
    el(
      'div',
      { class: 'tiles' },
      tile(
        'gift',
        'Claim Bonus',
        bonus.ready ? el('b', { class: 'gain' }, `+${fmtDown(bonus.amount)} credite`) : nextBonus(),
        () => void claimBonus(),
        'qaBonus',
      ),
      tile('chart-column', 'Vezi progres', `Nivel ${level.level}`, () => go('nivel')),
      tile('trophy', 'Vezi clasament', 'Top jucători', () => go('clasament')),
      gamesTile(),
    ),
  );
}

/**
 * Returns a link to the host site's games. If another window opened this page, the games open
 * there.
 */
function gamesTile(): HTMLElement {
  const total = account().gamesTotal;
  const link = el(
    'a',
    { id: 'qaGames', class: 'pane quiet tile', href: gamesAddress(), target: '_top' },
    icon('game-controller-fill'),
    el('b', {}, 'Explorează jocuri'),
    el('span', {}, `Peste ${Math.floor(total / 10) * 10 || total} de jocuri`),
  );
  link.addEventListener('click', event => {
    const { opener } = window;
    if (!opener || opener.closed) return;
    event.preventDefault();
    opener.location.href = gamesAddress();
    window.close();
  });
  return link;
}
