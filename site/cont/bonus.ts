import { el } from '../base/dom.ts';
import gift from '../base/pictures/gift.webp';
import { callServer } from './api.ts';
import { fmtDown, since } from './format.ts';
import { card, gain, note, row, table } from './parts.ts';
import { account, loadAccount, showToast } from './state.ts';

const NAMES: Record<string, string> = {
  start: 'Credit de start',
  reg_bonus: 'Bonus de înregistrare',
  bonus_welcome: 'Bonus de bun venit',
  bonus_timed: 'Bonusul de la 4 ore',
  level_bonus: 'Bonus de nivel',
  ref_bonus: 'Prieten invitat',
  newsletter: 'Bonus newsletter',
};

export const nextBonus = (): string => account().bonus.nextLabel || 'în curând';

let claiming = false;

export async function claimBonus(): Promise<void> {
  // Ignores a double click: the second request would get no bonus, and its message would replace
  // the first one's.
  if (claiming) return;
  if (!account().bonus.ready) {
    showToast(`Următorul bonus: ${nextBonus()}`);
    return;
  }
  claiming = true;
  try {
    const { amount } = await callServer('POST /api/bonus/timed');
    showToast(
      amount > 0 ? `+${fmtDown(amount)} credite adăugate! 🎉` : 'Bonusul nu e disponibil acum.',
    );
    await loadAccount(true);
  } catch (error) {
    showToast((error as Error).message, true);
  }
  claiming = false;
}

export function bonusSection(): HTMLElement[] {
  const { bonus, user, bonuses } = account();
  const claim = el(
    'button',
    {
      type: 'button',
      id: 'claimBig',
      class: 'button large collect',
      disabled: !bonus.ready,
    },
    bonus.ready ? 'Ia bonusul' : 'Așteaptă',
  );
  claim.addEventListener('click', () => void claimBonus());
  return [
    el(
      'section',
      { class: 'pane card gift' },
      el('img', { src: gift, alt: '' }),
      el(
        'div',
        {},
        el('h2', { class: 'label' }, 'Bonusul meu'),
        bonus.ready
          ? el('p', { class: 'amount' }, `+${fmtDown(bonus.amount)}`)
          : el('p', { class: 'next' }, `Următorul bonus: ${nextBonus()}`),
        bonus.ready
          ? el('p', {}, 'credite te așteaptă acum')
          : note(
              `Bonusul de ${fmtDown(bonus.amount)} credite vine din câteva în câteva ore, în timpul zilei.`,
            ),
        user.regBonusPending &&
          note('Confirmă adresa de email și primești și bonusul de înregistrare.'),
      ),
      claim,
    ),
    card(
      'Bonusuri primite',
      '',
      bonuses.length > 0 ? received() : note('Încă nu ai primit bonusuri.'),
    ),
  ];
}

const received = (): HTMLElement =>
  table(
    ['Bonus', 'Credite', 'Când'],
    account().bonuses.map(({ type, note: more, amount, at }) => {
      const detail = more && type !== 'start' && type !== 'reg_bonus';
      return row([
        el(
          'span',
          {},
          el('b', {}, NAMES[type] ?? type),
          detail && el('small', {}, ' · ', el('span', { 'data-noi18n': true }, more)),
        ),
        gain(fmtDown(amount)),
        since(at),
      ]);
    }),
  );
