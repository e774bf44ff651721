import { byId, el, need } from '../base/dom.ts';
import { VeskProfile } from '../player/profile.ts';
import { isSignedInElsewhere } from '../player/session.ts';
import { showPlayer } from './credit-and-level.ts';
import { syncFavorites } from './favorites.ts';
import { buildCards } from './game-cards.ts';
import { modal } from './window.ts';

// Dialogs for the player's account: registration, sign-in, password and deletion. After an error,
// the form opens again with the error message.

/**
 * Returns the line for a message. While it is empty, the line keeps its height, so that a message
 * doesn't move the buttons.
 */
const note = (text: string, kind: 'ok' | 'err'): HTMLElement =>
  el('p', { class: kind, role: 'status' }, text);

const bold = (text: string | number): HTMLElement => el('b', {}, text);

const named = (text: string): HTMLElement => el('b', { 'data-noi18n': true }, text);

const messageOf = (error: unknown): string => (error as Error).message;

const reload = (): void => location.reload();

/** Creates a text field; with `focus`, it gets the keyboard focus once its dialog is open. */
function field(props: Record<string, unknown>, focus = false): HTMLInputElement {
  const input = el('input', { class: 'input', 'aria-label': props.placeholder, ...props });
  if (focus) setTimeout(() => input.focus(), 50);
  return input;
}

const emailField = (value: string): HTMLInputElement =>
  field({ type: 'email', placeholder: 'Email', autocomplete: 'email', value }, true);

/**
 * Creates the buttons for signing in with Google, Facebook or Apple; there are none in demo mode.
 */
function socialBox(): HTMLElement {
  const box = el('div', { id: 'socialBox' });
  VeskProfile.socialButtons(box, accountDialog);
  return box;
}

export function accountDialog(message = ''): void {
  if (VeskProfile.user()?.guest === false) ownAccount(message);
  else guestAccount(message);
}

function guestAccount(message: string): void {
  modal(
    'SALVEAZĂ PROGRESUL',
    [
      note(message, 'err'),
      'Creează un cont ca să nu pierzi creditele și nivelul și ca să joci același cont în browser și pe telefon.',
      socialBox(),
    ],
    [
      ['CONT NOU CU EMAIL', '', () => emailDialog('register')],
      ['AM DEJA CONT', 'alt', () => emailDialog('login')],
      ['ȘTERGE CONTUL', 'alt', () => deleteDialog()],
      isSignedInElsewhere() && ['IEȘI DIN CONT', 'danger', leaveDialog],
      ['ÎNCHIDE', 'alt'],
    ],
    { kind: 'wide' },
  );
}

const regBonus = (): number => VeskProfile.settings().promo?.regBonus ?? 0;

function unconfirmed(): HTMLElement {
  const line = el('p', { class: 'err', id: 'unconfirmed' }, 'Email neconfirmat.');
  if (VeskProfile.user()?.regBonusPending)
    line.append(
      ' Confirmă adresa din emailul primit și primești ',
      bold(regBonus()),
      ' credite bonus.',
    );
  line.append(' Verifică și folderul Spam.');
  return line;
}

/** Redraws the account dialog if the e-mail address has been confirmed while it was open. */
export function updateUnconfirmed(): void {
  const asks = !need('modal').hidden && byId('unconfirmed') !== null;
  if (asks && VeskProfile.user()?.emailVerified)
    accountDialog('Adresa de email a fost confirmată.');
}

async function resend(): Promise<void> {
  try {
    const { already, email } = await VeskProfile.auth.resendVerify();
    accountDialog(
      already ? 'Emailul e deja confirmat.' : `Am trimis emailul de confirmare la ${email}.`,
    );
  } catch (error) {
    accountDialog(messageOf(error));
  }
}

function ownAccount(message: string): void {
  const user = VeskProfile.user()!;
  const { email, hasPassword, google, facebook, apple } = user;
  const ways = [
    email && hasPassword && 'email',
    google && 'Google',
    facebook && 'Facebook',
    apple && 'Apple',
  ];
  const pending = Boolean(email) && user.emailVerified === false;
  modal(
    'CONTUL TĂU',
    [
      note(message, 'ok'),
      el('p', {}, 'Conectat ca ', named(email || user.name)),
      `Autentificare: ${ways.filter(Boolean).join(', ')}`,
      ...(pending ? [unconfirmed()] : []),
      'Creditele și nivelul sunt salvate pe server. Poți juca de pe orice dispozitiv cu acest cont.',
    ],
    [
      pending && ['RETRIMITE EMAILUL', '', () => void resend()],
      hasPassword && ['SCHIMBĂ PAROLA', 'alt', () => passDialog()],
      ['ȘTERGE CONTUL', 'alt', () => deleteDialog()],
      ['IEȘI DIN CONT', 'danger', leaveDialog],
      ['ÎNCHIDE'],
    ],
    { kind: 'wide' },
  );
}

function leaveDialog(): void {
  const leave = () => {
    VeskProfile.auth.logout();
    reload();
  };
  modal(
    'IEȘI DIN CONT?',
    ['Te poți conecta oricând înapoi cu același cont.'],
    [
      ['NU', 'alt', accountDialog],
      ['DA, IEȘI', 'danger', leave],
    ],
  );
}

async function register(email: string, password: string): Promise<void> {
  const { verifySent } = await VeskProfile.auth.register(email, password, VeskProfile.get().name);
  showPlayer();
  void VeskProfile.refresh(true).then(() => {
    buildCards();
    return syncFavorites();
  });
  accountDialog(
    verifySent
      ? `Contul a fost creat. Ți-am trimis un email la ${email}: confirmă adresa și primești ${regBonus()} credite bonus.`
      : 'Contul a fost creat. Progresul e salvat.',
  );
}

async function login(email: string, password: string): Promise<void> {
  await VeskProfile.auth.login(email, password);
  reload();
}

const FORMS = {
  register: {
    title: 'CONT NOU',
    password: 'Parolă (minim 6 caractere)',
    hint: 'new-password',
    about: 'Creditul și nivelul tău de acum se păstrează în contul nou.',
    button: 'CREEAZĂ CONTUL',
    send: register,
  },
  login: {
    title: 'INTRĂ ÎN CONT',
    password: 'Parolă',
    hint: 'current-password',
    about: 'Progresul de pe acest dispozitiv (invitat) nu se mută în contul existent.',
    button: 'INTRĂ',
    send: login,
  },
};

export function emailDialog(kind: keyof typeof FORMS, error = '', typed = ''): void {
  const form = FORMS[kind];
  const email = emailField(typed);
  const password = field({
    type: 'password',
    placeholder: form.password,
    autocomplete: form.hint,
  });
  const send = async () => {
    const address = email.value.trim();
    try {
      await form.send(address, password.value);
    } catch (failure) {
      emailDialog(kind, messageOf(failure), address);
    }
  };
  modal(
    form.title,
    [note(error, 'err'), email, password, form.about, socialBox()],
    [
      ['ÎNAPOI', 'alt', accountDialog],
      kind === 'login' && ['AI UITAT PAROLA?', 'alt', () => forgotDialog('', email.value.trim())],
      [form.button, '', () => void send(), true],
    ],
    { kind: 'wide' },
  );
}

function forgotDialog(message: string, typed: string, ok = false): void {
  const email = emailField(typed);
  const send = async () => {
    const address = email.value.trim();
    try {
      await VeskProfile.auth.forgot(address);
      forgotDialog(
        `Dacă există un cont cu adresa ${address}, am trimis linkul de resetare. Verifică și folderul Spam.`,
        address,
        true,
      );
    } catch (error) {
      forgotDialog(messageOf(error), address);
    }
  };
  modal(
    'AI UITAT PAROLA?',
    [
      note(message, ok ? 'ok' : 'err'),
      'Scrie adresa de email a contului. Îți trimitem un link cu care alegi o parolă nouă.',
      email,
    ],
    [
      ['ÎNAPOI', 'alt', () => emailDialog('login', '', email.value)],
      ['TRIMITE LINKUL', '', () => void send(), true],
    ],
    { kind: 'wide' },
  );
}

function deleteDialog(error = ''): void {
  const word = field(
    {
      type: 'text',
      placeholder: 'STERGE',
      'aria-label': 'Confirmare: scrie STERGE',
      autocapitalize: 'characters',
      autocomplete: 'off',
    },
    true,
  );
  const send = async () => {
    try {
      await VeskProfile.auth.deleteAccount(word.value);
      modal('CONT ȘTERS', ['Contul tău și toate datele lui au fost șterse.'], [['OK', '', reload]]);
    } catch (failure) {
      deleteDialog(messageOf(failure));
    }
  };
  modal(
    'ȘTERGI CONTUL?',
    [
      note(error, 'err'),
      el(
        'p',
        {},
        'Contul, creditele, nivelul, prietenii și mesajele se șterg ',
        bold('definitiv'),
        ' și nu mai pot fi recuperate.',
      ),
      el('p', {}, 'Scrie ', bold('STERGE'), ' ca să confirmi:'),
      word,
    ],
    [
      ['NU, ÎNAPOI', 'alt', accountDialog],
      ['ȘTERGE DEFINITIV', 'danger', () => void send(), true],
    ],
    { kind: 'wide' },
  );
}

function passDialog(error = ''): void {
  // The browser must not fill in the present password: it shows that the player is there.
  const password = (placeholder: string) =>
    field({ type: 'password', placeholder, autocomplete: 'new-password' });
  const before = password('Parola actuală');
  const after = password('Parola nouă');
  const send = async () => {
    try {
      await VeskProfile.auth.changePassword(before.value, after.value);
      accountDialog('Parola a fost schimbată.');
    } catch (failure) {
      passDialog(messageOf(failure));
    }
  };
  modal(
    'SCHIMBĂ PAROLA',
    [note(error, 'err'), before, after],
    [
      ['ÎNAPOI', 'alt', accountDialog],
      ['SALVEAZĂ', '', () => void send(), true],
    ],
    { kind: 'wide' },
  );
}
