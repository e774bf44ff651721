import { record } from '../../logic/base/input.ts';
import { VeskProfile } from '../account/profile.ts';
import { device } from '../base/storage.ts';

/**
 * Credit that lies on the tables of demo mode. Tables end with their page; what was still at
 * stake is given back at the next load.
 */
export function demoStake(key: string) {
  let pending = 0;

  const save = (): void => {
    if (pending > 0) device.writeJson(key, { amount: pending });
    else device.remove(key);
  };

  const left = record(device.readJson(key)).amount;
  if (typeof left === 'number' && Number.isFinite(left) && left > 0) VeskProfile.localCredit(left);
  if (left !== undefined) device.remove(key);

  return {
    /** Takes a stake; false when the player has too little. */
    async take(amount: number): Promise<boolean> {
      if (VeskProfile.get().credit < amount) return false;
      VeskProfile.localCredit(-amount);
      pending += amount;
      save();
      return true;
    },
    async giveBack(amount: number): Promise<void> {
      VeskProfile.localCredit(amount);
      pending = Math.max(0, pending - amount);
      save();
    },
    /** Pays a finished round: nothing of it is at stake any more. */
    async settle(amount: number): Promise<void> {
      VeskProfile.localCredit(amount);
      pending = 0;
      save();
    },
  };
}
