import { record } from '../../../logic/base/input.ts';
import { VeskProfile } from '../../player/profile.ts';

/** Returns the bonuses for registration and for the newsletter, and when each is offered. */
export const promoSettings = () => ({
  regBonus: 7777,
  newsBonus: 777,
  everySpins: 25,
  lowCredit: 10,
  ...record(VeskProfile.settings().promo),
});
