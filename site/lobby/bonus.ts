import { VeskRules } from '../../logic/portal/rules.ts';
import { el, need } from '../base/dom.ts';
import { tab } from '../base/storage.ts';
import { fmt } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { emailBonusReminder } from '../shell/credit-hint.ts';
import { isWindowOpen } from '../shell/focus.ts';
import { bonusTick, countdown } from './bonus-button.ts';
import { showPlayer } from './credit-and-level.ts';
import { animatePayment } from './payment-animation.ts';
import { modal } from './window.ts';

const OFFER_AGAIN_AFTER = 30_000;

let claiming = false;

/** Storage key of the current bonus, so that each bonus is offered only once per tab. */
const offerKey = (): string => `vq_bonus_offer_${VeskProfile.get().nextBonusAt || 0}`;

export const bonusAmount = (amount: number): HTMLElement =>
  el('p', { class: 'sum' }, `+${fmt(amount)}`);

/**
 * Claims the timed bonus. Its coins fly from the given element, or from the middle of the stage.
 */
async function claimBonus(from: Element | null): Promise<void> {
  const bonus = VeskProfile.timedBonus();
  if (!bonus.ready) {
    const { left, nextLabel } = bonus;
    const email = emailBonusReminder();
    modal('BONUS', [
      el('p', {}, 'Următorul bonus: ', el('b', {}, nextLabel), ` (peste ${countdown(left)}).`),
      el(
        'p',
        { class: 'fine' },
        `Bonusul se dă ${VeskRules.bonusText(VeskProfile.settings())}. Noaptea nu se dă.`,
      ),
      ...(email ? [email] : []),
    ]);
    return;
  }
  if (claiming) return;
  claiming = true;
  const before = VeskProfile.get().credit;
  try {
    const amount = await VeskProfile.claimTimedBonus();
    if (amount > 0) animatePayment(amount, from, before);
    else {
      showPlayer();
      const time = countdown(VeskProfile.timedBonus().left);
      modal('BONUS', [`Următorul bonus e gata în ${time}.`]);
    }
  } catch (error) {
    showPlayer();
    modal('EROARE', [(error as Error).message]);
  } finally {
    claiming = false;
    bonusTick();
  }
}

/** Offers the bonus if it is ready, no window is open and this tab hasn't offered it yet. */
export function offerBonus(): void {
  const { ready, amount } = VeskProfile.timedBonus();
  // A loading screen that is already fading out has the class `off` and doesn't count.
  const loading = document.querySelector('#loading:not(.off)');
  if (!ready || claiming || isWindowOpen() || loading) return;
  if (tab.read(offerKey())) return;
  tab.write(offerKey(), '1');
  modal(
    'BONUSUL TĂU E GATA!',
    ['Ai credite gratuite de încasat', bonusAmount(amount)],
    [
      ['MAI TÂRZIU', 'alt'],
      ['ÎNCASEAZĂ', '', () => void claimBonus(null)],
    ],
    { close: true },
  );
}

export function startBonus(): void {
  let wasReady: boolean | undefined;
  setInterval(() => {
    bonusTick();
    const { ready } = VeskProfile.timedBonus();
    if (ready && wasReady === false) offerBonus();
    wasReady = ready;
  }, 1000);

  let hiddenAt = 0;
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) {
      hiddenAt = Date.now();
      return;
    }
    if (hiddenAt && Date.now() - hiddenAt > OFFER_AGAIN_AFTER) tab.remove(offerKey());
    setTimeout(offerBonus, 700);
  });

  need('bonusBtn').addEventListener('click', () => void claimBonus(need('bonusBtn')));
}
