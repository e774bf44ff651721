import type { User } from '../../../logic/portal/account.ts';
import { el } from '../../base/dom.ts';
import { afterLeavingSeat } from '../../base/navigation.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { isSignedInElsewhere } from '../../player/session.ts';
import { avatar } from '../avatar.ts';
import { accountLinks } from './account-links.ts';
import { changeName, changePassword, deleteAccount, newAccount, signIn } from './forms.ts';
import { showPromo } from './promo.ts';
import { promoSettings } from './promo-settings.ts';
import { providers } from './providers.ts';
import {
  action,
  actions,
  close,
  errorLine,
  info,
  isShowing,
  reload,
  secondary,
  show,
  typed,
} from './window.ts';

const TITLE = 'CONTUL MEU';

/** The account data on which the overview's texts and buttons depend. */
const kindOfAccount = (): string => {
  const { guest, email, emailVerified, newsletter, hasPassword } = VeskProfile.user() ?? {};
  return [guest, email, emailVerified, newsletter, hasPassword].join();
};
let shownKind = '';
let shownPlayer: HTMLElement | undefined;

/** Shows the first view of the account window: the player's data and the available actions. */
export function overview(note?: Node): void {
  if (VeskProfile.mode !== 'remote') {
    show(
      'FĂRĂ CONEXIUNE',
      info(
        'Contul și creditele sincronizate sunt disponibile numai când serverul Veskora este conectat.',
      ),
      actions(action('ÎNCHIDE', close)),
    );
    return;
  }
  const user = VeskProfile.user();
  shownKind = kindOfAccount();
  shownPlayer = playerData();
  const player = el('div', { class: 'pane quiet vq-who' }, shownPlayer, accountLinks());
  show(TITLE, note, player, ...(user?.guest === false ? forMember(user) : forGuest()));
}

function playerData(): HTMLElement {
  const { name, level, credit, bestWin } = VeskProfile.get();
  const id = VeskProfile.user()?.id;
  return el(
    'div',
    { class: 'vq-figures' },
    avatar(name, id),
    el(
      'div',
      {},
      info('Nume: ', typed(name || 'Jucător'), id ? `  ·  ID: ${id}` : ''),
      info(`Nivel: ${level || 1}  ·  Credite: ${fmt(credit)}`),
      info(`Cel mai mare câștig: ${fmt(bestWin)}`),
    ),
  );
}

const forGuest = (): Node[] => [
  info('Joci ca invitat. Creează un cont pentru a folosi același progres și în aplicație.'),
  providers(),
  actions(
    action('CREEAZĂ CONT', newAccount),
    secondary('AM DEJA CONT', signIn),
    secondary('ȘTERGE CONTUL', deleteAccount),
    isSignedInElsewhere() && secondary('IEȘI DIN CONT', askLogout),
    secondary('ÎNCHIDE', close),
  ),
];

function forMember(user: User): Node[] {
  const unconfirmed = Boolean(user.email) && user.emailVerified === false;
  const { regBonus, newsBonus } = promoSettings();
  const lines = [info('Autentificat: ', typed(user.email || user.name || 'Jucător'))];
  if (unconfirmed) {
    const offer = user.regBonusPending
      ? ` Confirmă adresa din emailul primit și primești ${fmt(regBonus)} de puncte bonus.`
      : '';
    lines.push(errorLine(`Email neconfirmat.${offer} Verifică și folderul Spam.`));
  }
  return [
    ...lines,
    actions(
      unconfirmed && resendButton(),
      user.email &&
        !user.newsletter &&
        action(`NEWSLETTER +${fmt(newsBonus)}`, () => showPromo('news'), 'gold'),
      action('SCHIMBĂ NUMELE', changeName),
      user.hasPassword && action('SCHIMBĂ PAROLA', changePassword),
      secondary('ȘTERGE CONTUL', deleteAccount),
      secondary('IEȘI DIN CONT', askLogout),
      secondary('ÎNCHIDE', close),
    ),
  ];
}

function resendButton(): HTMLButtonElement {
  const button = action('RETRIMITE EMAILUL', async () => {
    button.disabled = true;
    try {
      const { already } = await VeskProfile.auth.resendVerify();
      button.textContent = 'EMAIL TRIMIS ✓';
      if (already && isShowing(TITLE)) overview(info('Emailul e deja confirmat.'));
    } catch (error) {
      button.textContent = (error as Error).message || 'Nu a mers';
      button.disabled = false;
    }
  });
  return button;
}

const askLogout = (): void =>
  show(
    'IEȘI DIN CONT',
    info('Te deconectezi din cont?'),
    actions(
      action(
        'DA, IEȘI',
        () =>
          void afterLeavingSeat(() => {
            VeskProfile.auth.logout();
            reload();
          }),
        'danger',
      ),
      secondary('NU', () => overview()),
    ),
  );

/**
 * Updates the overview if the account window currently shows it. Messages and buttons stay as they
 * are while only the player's figures change.
 */
export function redrawOverview(): void {
  if (!isShowing(TITLE)) return;
  if (shownKind !== kindOfAccount()) return overview();
  const player = playerData();
  shownPlayer?.replaceWith(player);
  shownPlayer = player;
}
