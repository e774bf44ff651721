import { fieldOf, whole } from '../../../logic/base/input.ts';
import { device } from '../../base/storage.ts';
import { VeskProfile } from '../../player/profile.ts';

/**
 * Stores the player's stake at a demo table, so that it can be refunded if the page is closed
 * during a game.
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
