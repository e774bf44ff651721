import { device } from '../../base/storage.ts';
import { VeskProfile } from '../../player/profile.ts';

const COINS_KEY = 'veskora_vpd_coins';
const DENOM_KEY = 'veskora_vpd_denom';

/**
 * Manages the bet, which is a number of coins of one value. The player's level limits the total.
 */
export function coinChoice(counts: number[], denoms: number[]) {
  const most = Math.max(...counts);
  const fits = (coins: number, denom: number) => coins * denom <= VeskProfile.maxBet();
  const allowed = () => denoms.filter(denom => fits(1, denom));
  const stored = (key: string) => Number(device.read(key));
  let coins = counts.includes(stored(COINS_KEY)) ? stored(COINS_KEY) : most;
  let denom = allowed().includes(stored(DENOM_KEY)) ? stored(DENOM_KEY) : (allowed()[0] ?? 1);

  function lowerCoins(): void {
    while (coins > 1 && !fits(coins, denom)) coins--;
  }
  function keep(): void {
    device.write(COINS_KEY, String(coins));
    device.write(DENOM_KEY, String(denom));
  }
  lowerCoins();

  return {
    get coins() {
      return coins;
    },
    get denom() {
      return denom;
    },
    /** The total bet. */
    get chosen() {
      return coins * denom;
    },
    /**
     * Returns the next higher or lower number of coins, or undefined if that number isn't allowed.
     */
    next(step: 1 | -1): number | undefined {
      const count = coins + step;
      return counts.includes(count) && (step < 0 || fits(count, denom)) ? count : undefined;
    },
    choose(count: number | undefined): void {
      if (count === undefined) return;
      coins = count;
      keep();
    },
    allowed,
    /** Switches to the next coin value; after the largest comes the smallest. */
    nextDenom(): void {
      const values = allowed();
      denom = values[(values.indexOf(denom) + 1) % values.length] ?? denom;
      lowerCoins();
      keep();
    },
  };
}
