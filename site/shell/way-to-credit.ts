import { fmt } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { promoSettings } from './account/promo-settings.ts';

/** Reminds of the bonus behind the link in the confirmation e-mail; nothing where there is none. */
export const waitingBehindEmail = (): string | undefined =>
  VeskProfile.user()?.regBonusPending
    ? `Confirmă adresa din emailul primit și primești ${fmt(promoSettings().regBonus)} de puncte bonus.`
    : undefined;

/** How a player who has spent everything comes to credit soonest. */
export function wayToCredit(): string {
  const bonus = VeskProfile.timedBonus();
  if (bonus.ready) return 'Întoarce-te în meniu și colectează bonusul.';
  return waitingBehindEmail() ?? `Următorul bonus: ${bonus.nextLabel}`;
}
