import { record } from '../../logic/base/input.ts';
import { device, today } from '../base/storage.ts';

// Two windows offer guests an account, each after a certain number of rounds. Only one of the two
// may appear on the same day. The offer for guests with little credit ignores this limit.

type Offer = 'bonus' | 'progress';

const KEY = 'vq_offer';

export function mayOffer(offer: Offer): boolean {
  const { of, day } = record(device.readJson(KEY));
  return of === offer || day !== today();
}

export const reserveToday = (of: Offer): void => device.writeJson(KEY, { of, day: today() });
