import { record } from '../../../logic/base/input.ts';
import { VeskProfile } from '../../player/profile.ts';

/** What signing up and the newsletter give, and how often they are offered. */
export const promoSettings = () => ({
  regBonus: 7777,
  newsBonus: 777,
  everySpins: 25,
  lowCredit: 10,
  ...record(VeskProfile.settings().promo),
});
