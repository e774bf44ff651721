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
      const left = device.readJson(key) as Record<string, unknown> | undefined;
      const amount = Number(left?.[field]);
      if (amount > 0 && Number.isFinite(amount)) VeskProfile.localCredit(amount);
      device.remove(key);
    },
    keep(amount: number): void {
      if (amount > 0) device.writeJson(key, { [field]: amount });
      else device.remove(key);
    },
  };
}
