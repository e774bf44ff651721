import { fieldOf, whole } from '../../../logic/base/input.ts';
import { device } from '../../base/storage.ts';
import { VeskProfile } from '../../player/profile.ts';

/**
 * Remembers what a demo player has on the table, so that a page closed in the middle of a game
 * costs nothing: the next one gives it back.
 */
export function demoStake(game: string, field: 'amount' | 'chips') {
  const key = `veskora_${game}_local`;
  return {
    giveBack(): void {
      const amount = whole(fieldOf(device.readJson(key), field), 1);
      if (amount) VeskProfile.localCredit(amount);
      device.remove(key);
    },
    keep(amount: number): void {
      if (amount > 0) device.writeJson(key, { [field]: amount });
      else device.remove(key);
    },
  };
}
