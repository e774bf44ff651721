import { byId, el } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { fmt, setText } from '../../base/text.ts';
import { raise } from '../../player/player-events.ts';
import { VeskProfile } from '../../player/profile.ts';
import { emailBonusReminder } from '../credit-hint.ts';
import { showDialog } from './dialog.ts';
import { inviteOnWhatsApp } from './whatsapp-invite.ts';

const MIN_INTERVAL_MS = 90_000;

let openedAt = 0;
let isOpen = false;

const two = (n: number): string => String(n).padStart(2, '0');

/** Formats the remaining time for the countdown: "2 h 05 min" or "4 min 09 s". */
function remaining(ms: number): string {
  const seconds = Math.max(0, Math.ceil(ms / 1000));
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor(seconds / 60) % 60;
  if (hours > 0) return `${hours} h ${two(minutes)} min`;
  return `${minutes} min ${two(seconds % 60)} s`;
}

function showReply(sign: string, title: string, text: string): void {
  showDialog({ kind: 'nc', sign, title, lines: [text], choices: [{ text: 'OK', look: 'gold' }] });
}

async function takeBonus(): Promise<void> {
  try {
    const amount = await VeskProfile.claimTimedBonus();
    await VeskProfile.refresh(true);
    // The claim has already updated the stored credit, so `refresh` notices no change. This event
    // makes the game show the new credit.
    raise('profile', { credit: VeskProfile.get().credit });
    if (amount > 0) showReply('🎉', `+${fmt(amount)}`, 'Creditele au fost adăugate. Spor la joc!');
  } catch (error) {
    showReply('🎁', 'Bonus', (error as Error).message || 'Nu s-a putut lua bonusul.');
  }
}

/**
 * Tells a player who can't pay a stake about the free bonus: offers it, or shows when it is due.
 */
export function noCredit(): void {
  if (document.querySelector('.hudTop') || isOpen || Date.now() - openedAt < MIN_INTERVAL_MS)
    return;
  openedAt = Date.now();
  isOpen = true;
  // Hides the toast, which has the same message and would cover the window.
  const toast = byId('toast');
  if (toast) toast.hidden = true;

  const bonus = VeskProfile.timedBonus();
  const lines: (Node | string)[] = [];
  const clock = el('p', { class: 'vqClock' });
  if (!bonus) lines.push('Revino mai târziu pentru bonusul gratuit.');
  else if (bonus.ready) lines.push('Bonusul gratuit e gata!');
  else {
    const [amount, moment] = [`+${fmt(bonus.amount)}`, el('b', {}, bonus.nextLabel)];
    const next =
      bonus.amount > 0
        ? el('p', {}, 'Următorul bonus gratuit (', el('b', {}, amount), '): ', moment)
        : el('p', {}, 'Următorul bonus gratuit: ', moment);
    lines.push(next, clock);
  }
  const email = emailBonusReminder();
  if (email) lines.push(el('p', {}, el('b', {}, email)));
  lines.push(
    el(
      'p',
      { class: 'vqNote' },
      'Încearcă o miză mai mică sau ia un bonus gratuit. Creditele sunt virtuale, fără bani reali.',
    ),
  );

  const guest = VeskProfile.mode === 'remote' && VeskProfile.user()?.guest === true;
  const shown = showDialog({
    kind: 'nc',
    sign: '🪙',
    title: 'Ai rămas fără credite',
    lines,
    choices: [
      ...(bonus?.ready
        ? [
            {
              text: `🎁 IA BONUSUL +${fmt(bonus.amount)}`,
              look: 'gold' as const,
              press: () => void takeBonus(),
            },
          ]
        : []),
      { text: 'INVITĂ UN PRIETEN · +7777', look: 'green', press: inviteOnWhatsApp },
      ...(guest ? [{ text: 'FĂ-ȚI CONT GRATUIT', press: () => scope.VeskAccount?.open() }] : []),
      { text: 'ÎNCHIDE' },
    ],
    onClose() {
      isOpen = false;
      clearInterval(ticking);
    },
  });

  const tick = () => {
    const now = VeskProfile.timedBonus();
    if (now?.ready) {
      shown.close();
      openedAt = 0;
      noCredit();
    } else if (now) setText(clock, remaining(now.left));
  };
  const ticking = bonus && !bonus.ready ? setInterval(tick, 1000) : undefined;
  if (ticking) tick();
}

const PHRASES = ['credit insuficient', 'destul credit', 'fără credit'];

const reportsNoCredit = (text: string): boolean =>
  PHRASES.some(phrase => text.toLowerCase().includes(phrase));

/**
 * Tables report a refused stake only as a toast, so this watches the toast's text, which may
 * already be translated.
 */
export function watchToast(): void {
  const toast = byId('toast');
  const i18n = scope.VeskI18n;
  if (!toast) return;
  const refusals = Object.keys(scope.I18N_DICT ?? {}).filter(reportsNoCredit);
  const check = () => {
    const text = (toast.textContent ?? '').trim();
    if (!toast.hidden && (reportsNoCredit(text) || refusals.some(each => i18n?.t(each) === text)))
      noCredit();
  };
  new MutationObserver(check).observe(toast, {
    childList: true,
    characterData: true,
    subtree: true,
    attributes: true,
    attributeFilter: ['hidden'],
  });
}
