import { el } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { promoSettings } from './promo-settings.ts';
import { providers } from './providers.ts';
import {
  action,
  actions,
  bonus,
  errorLine,
  type Field,
  field,
  info,
  inputValue,
  isShowing,
  reload,
  runAction,
  secondary,
  show,
  textLink,
  typed,
  whenClosed,
} from './window.ts';

const MIN_PASSWORD = 6;

const toOverview = (): void => scope.VeskAccount?.open();

interface Form {
  title: string;
  fields: Field[];
  submit: string;
  danger?: boolean;
  above?: (Node | false)[];
  below?: Node;
  /** Submits the form. Returns true to keep the page open; otherwise the page reloads. */
  run(): Promise<unknown>;
}

function showForm({ title, fields, submit, danger, above = [], below, run }: Form): void {
  const error = errorLine();
  const button = el(
    'button',
    { type: 'submit', class: danger ? 'button danger' : 'button' },
    submit,
  );
  const form = el(
    'form',
    { novalidate: true },
    ...above,
    ...fields.map(each => field(each)),
    error,
    actions(button, secondary('ÎNAPOI', toOverview)),
    below,
  );
  form.addEventListener('submit', event => {
    event.preventDefault();
    void runAction(
      button,
      error,
      async () => {
        if ((await run()) === true) button.disabled = false;
        else reload();
      },
      'Operația nu a reușit.',
    );
  });
  show(title, form);
  // In a tab behind another site, the field could receive keys that the player presses there.
  if (!document.hidden) form.querySelector('input')?.focus({ preventScroll: true });
}

/** Throws if the password is too short, before anything is sent to the server. */
function checkPassword(password: string): void {
  if (password.length < MIN_PASSWORD)
    throw new Error('Parola trebuie să aibă cel puțin 6 caractere.');
}

const playerName = (): string => VeskProfile.get().name || 'Jucător';

export async function register(email: string, password: string): Promise<boolean> {
  checkPassword(password);
  const reply = await VeskProfile.auth.register(email.trim(), password, playerName());
  if (reply.verifySent) confirmEmail(email.trim());
  return reply.verifySent === true;
}

const CONFIRM_TITLE = 'CONFIRMĂ EMAILUL';

function confirmEmail(email: string): void {
  const amount = promoSettings().regBonus;
  show(
    CONFIRM_TITLE,
    bonus(amount),
    info(
      'Contul a fost creat! Ți-am trimis un email la ',
      typed(email),
      `. Apasă pe linkul din email și primești bonusul de ${fmt(amount)} de puncte. Verifică și folderul Spam.`,
    ),
    actions(action('CONTINUĂ JOCUL', reload)),
  );
  whenClosed(reload); // the page still shows the guest's account
}

/** Stops asking for the e-mail address to be confirmed, once the player has done that elsewhere. */
export function updateConfirmation(): void {
  if (!isShowing(CONFIRM_TITLE) || !VeskProfile.user()?.emailVerified) return;
  show(
    'EMAIL CONFIRMAT',
    info('Adresa de email a fost confirmată.'),
    actions(action('CONTINUĂ JOCUL', reload)),
  );
  whenClosed(reload);
}

export const newAccount = (): void =>
  showForm({
    title: 'CONT NOU',
    fields: [
      { id: 'email', label: 'E-mail' },
      { id: 'password', label: 'Parolă (minim 6 caractere)', hint: 'new-password' },
    ],
    submit: 'ÎNREGISTREAZĂ',
    run: () => register(inputValue('email'), inputValue('password')),
  });

/** Shows the sign-in form. `errorText` is the error message for a player who was signed out. */
export const signInAgain = (errorText?: string): void =>
  showForm({
    title: 'INTRĂ ÎN CONT',
    fields: [
      { id: 'email', label: 'E-mail' },
      { id: 'password', label: 'Parolă' },
    ],
    submit: 'AUTENTIFICĂ-TE',
    above: [errorText !== undefined && errorLine(errorText), providers()],
    below: textLink('Ai uitat parola?', () => showPasswordReset(inputValue('email'))),
    run: async () =>
      !(await VeskProfile.auth.login(inputValue('email').trim(), inputValue('password'))),
  });

export const signIn = (): void => signInAgain();

export const changeName = (): void =>
  showForm({
    title: 'SCHIMBĂ NUMELE',
    fields: [{ id: 'name', label: 'Noul nume' }],
    submit: 'SALVEAZĂ',
    run: () => VeskProfile.setName(inputValue('name').trim()),
  });

export const changePassword = (): void =>
  showForm({
    title: 'SCHIMBĂ PAROLA',
    fields: [
      { id: 'old', label: 'Parola actuală' },
      { id: 'new', label: 'Parola nouă' },
    ],
    submit: 'SALVEAZĂ',
    run: () => VeskProfile.auth.changePassword(inputValue('old'), inputValue('new')),
  });

export const deleteAccount = (): void =>
  showForm({
    title: 'ȘTERGI CONTUL?',
    fields: [
      {
        id: 'conf',
        label:
          'Contul, creditele, nivelul, prietenii și mesajele se șterg definitiv. Scrie STERGE ca să confirmi:',
      },
    ],
    submit: 'ȘTERGE DEFINITIV',
    danger: true,
    async run() {
      await VeskProfile.auth.deleteAccount(inputValue('conf'));
      show(
        'CONT ȘTERS',
        info('Contul tău și toate datele lui au fost șterse.'),
        actions(action('OK', reload)),
      );
      // After the deletion, no one is signed in, so closing the window reloads the page.
      whenClosed(reload);
      return true;
    },
  });

function showPasswordReset(typedSoFar: string): void {
  const error = errorLine();
  const send = async () => {
    const email = inputValue('email').trim();
    await VeskProfile.auth.forgot(email);
    show(
      'VERIFICĂ EMAILUL',
      info(
        'Dacă există un cont cu adresa ',
        typed(email),
        ', ți-am trimis linkul de resetare a parolei. Verifică și folderul Spam.',
      ),
      actions(secondary('ÎNAPOI', signIn)),
    );
  };
  const button = el('button', { type: 'submit', class: 'button' }, 'TRIMITE LINKUL');
  const form = el(
    'form',
    { novalidate: true },
    info('Scrie adresa de email a contului. Îți trimitem un link cu care alegi o parolă nouă.'),
    field({ id: 'email', label: 'E-mail', value: typedSoFar }),
    error,
    actions(button, secondary('ÎNAPOI', signIn)),
  );
  form.addEventListener('submit', event => {
    event.preventDefault();
    void runAction(button, error, send, 'Nu a mers.');
  });
  show('AI UITAT PAROLA?', form);
  form.querySelector('input')?.focus({ preventScroll: true });
}
