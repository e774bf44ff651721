import { fmt } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { promoSettings } from './account/promo-settings.ts';

/** Returns a reminder to confirm the e-mail address if the player gets a bonus for that. */
export const emailBonusReminder = (): string | undefined =>
  VeskProfile.user()?.regBonusPending
    ? `Confirmă adresa din emailul primit și primești ${fmt(promoSettings().regBonus)} de puncte bonus.`
    : undefined;

/** Tells a player without credit about the quickest way to get some. */
export function nextCreditHint(): string {
  const bonus = VeskProfile.timedBonus();
  if (bonus.ready) return 'Întoarce-te în meniu și colectează bonusul.';
  return emailBonusReminder() ?? `Următorul bonus: ${bonus.nextLabel}`;
}
