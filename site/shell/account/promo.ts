import { record } from '../../../logic/base/input.ts';
import { el } from '../../base/dom.ts';
import { device } from '../../base/storage.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { mayOffer, reserveToday } from '../daily-offer.ts';
import { atPause } from '../pause.ts';
import { showError } from '../window.ts';
import { register, signIn } from './forms.ts';
import { promoSettings } from './promo-settings.ts';
import { providers } from './providers.ts';
import {
  action,
  actions,
  bonus,
  close,
  errorLine,
  field,
  info,
  inputValue,
  reload,
  runAction,
  secondary,
  show,
  textLink,
  typed,
  whenClosed,
} from './window.ts';

// Offers registration or the newsletter when play pauses, but never over an open window or during a
// round at a table.

export type Promo = 'reg' | 'reg-low' | 'news';

const KEY = 'vq_promo_v1';
const PAUSE_DELAY_MS = 2500;
const MAX_DELAY_MS = 8000;

/** Returns the offer for this player, or undefined if there is none. */
function availableOffer(): Promo | undefined {
  const user = VeskProfile.user();
  if (VeskProfile.mode !== 'remote' || !user) return undefined;
  if (user.guest) return 'reg';
  return user.email && !user.newsletter ? 'news' : undefined;
}

// ---------- Timing ----------

const isCreditLow = (): boolean =>
  VeskProfile.user()?.guest === true && VeskProfile.get().credit < promoSettings().lowCredit;

let wasCreditLow = false;
let pending: Promo | undefined;
let cancelNextPause = () => {};
let cancelLatest: (() => void) | undefined;

function schedule(kind: Promo): void {
  pending = kind;
  if (kind !== 'news') reserveToday('bonus');
  cancelNextPause();
  cancelNextPause = atPause(showPending, PAUSE_DELAY_MS);
  cancelLatest ??= atPause(showPending, MAX_DELAY_MS);
}

function showPending(): void {
  cancelNextPause();
  cancelLatest?.();
  cancelLatest = undefined;
  const kind = pending;
  pending = undefined;
  // Checks the credit again, because the player may have won since the offer was scheduled.
  wasCreditLow = isCreditLow();
  if (kind && (kind !== 'reg-low' || wasCreditLow)) showPromo(kind);
}

export function countPlay(): void {
  const kind = availableOffer();
  if (!kind) return;
  const n = (Number(record(device.readJson(KEY)).n) || 0) + 1;
  const due = n >= promoSettings().everySpins && (kind === 'news' || mayOffer('bonus'));
  if (due) schedule(kind);
  else if (pending) schedule(pending);
  device.writeJson(KEY, { n: due ? 0 : n });
}

/** Offers a guest the registration bonus each time the credit falls below the limit. */
export function watchCredit(): void {
  if (VeskProfile.mode !== 'remote') return;
  const poor = isCreditLow();
  if (poor && !wasCreditLow) schedule('reg-low');
  wasCreditLow = poor;
}

// ---------- Windows ----------

export function showPromo(kind: Promo): void {
  if (VeskProfile.mode !== 'remote') return;
  if (kind === 'news') showNewsletter();
  else showRegistration(kind);
}

function showNewsletter(): void {
  const user = VeskProfile.user();
  if (!user?.email || user.newsletter) {
    close();
    return;
  }
  const amount = promoSettings().newsBonus;
  const consent = el('input', { type: 'checkbox', id: 'consent' });
  const error = errorLine();
  const button = action(`MĂ ABONEZ ȘI PRIMESC ${fmt(amount)}`, () => {
    if (!consent.checked) {
      showError(error, 'Bifează acordul ca să te abonezi.');
      return;
    }
    void runAction(button, error, subscribe, 'Abonarea nu a reușit.');
  });
  show(
    'NEWSLETTER',
    bonus(amount),
    info(
      'Abonează-te la newsletter cu adresa ',
      typed(user.email),
      ` și primești ${fmt(amount)} de puncte. Afli primul despre jocuri noi, turnee și bonusuri.`,
    ),
    el(
      'label',
      { class: 'vq-consent' },
      consent,
      el(
        'span',
        {},
        'Sunt de acord să primesc emailuri cu noutăți și bonusuri de la Dremova. Mă pot dezabona oricând.',
      ),
    ),
    error,
    actions(button, secondary('NU ACUM', close)),
  );
}

async function subscribe(): Promise<void> {
  const reply = await VeskProfile.auth.newsletter();
  show(
    'MULȚUMIM!',
    bonus(reply.amount ?? 0),
    info(
      reply.already
        ? 'Erai deja abonat la newsletter.'
        : 'Te-ai abonat la newsletter. Punctele au fost adăugate în cont.',
    ),
    actions(action('CONTINUĂ JOCUL', close)),
  );
  void VeskProfile.refresh(true);
}

function showRegistration(kind: 'reg' | 'reg-low'): void {
  if (!VeskProfile.user()?.guest) {
    close();
    return;
  }
  const amount = promoSettings().regBonus;
  const error = errorLine();
  const button = el(
    'button',
    { type: 'submit', class: 'button gold' },
    `ÎNREGISTREAZĂ-TE ȘI PRIMEȘTI ${fmt(amount)}`,
  );
  const create = async () => {
    if (await register(inputValue('email'), inputValue('password'))) return;
    show(
      'FELICITĂRI!',
      bonus(amount),
      info('Contul a fost creat, iar punctele au fost adăugate.'),
      actions(action('CONTINUĂ JOCUL', reload)),
    );
    whenClosed(reload);
  };
  const form = el(
    'form',
    { novalidate: true },
    field({ id: 'email', label: 'E-mail' }),
    field({ id: 'password', label: 'Parolă (minim 6 caractere)', hint: 'new-password' }),
    error,
    actions(button),
    textLink('Am deja cont', signIn),
  );
  form.addEventListener('submit', event => {
    event.preventDefault();
    void runAction(button, error, create, 'Înregistrarea nu a reușit.');
  });
  show(
    kind === 'reg-low' ? 'AI RĂMAS FĂRĂ PUNCTE?' : 'ÎNREGISTREAZĂ-TE',
    bonus(amount),
    info(
      `Creează un cont gratuit și primești ${fmt(amount)} de puncte. Progresul rămâne salvat și îl folosești și în aplicație.`,
    ),
    providers(),
    form,
  );
  form.querySelector('input')?.focus({ preventScroll: true });
}
