import { device } from '../../base/storage.ts';
import { VeskProfile } from '../../player/profile.ts';

export type Bets = ReturnType<typeof betChoice>;

/** Manages the bet for the next deal. The player's current level decides which bets are allowed. */
export function betChoice(key: string, all: number[]) {
  const allowed = () => all.filter(bet => bet <= VeskProfile.maxBet()).sort((a, b) => a - b);
  const stored = Number(device.read(key));
  let chosen = allowed().includes(stored) ? stored : (allowed()[0] ?? all[0]);

  return {
    allowed,
    get chosen() {
      return chosen;
    },
    /** Returns the next higher or lower bet, if the level allows one. */
    next: (step: 1 | -1): number | undefined =>
      step > 0 ? allowed().find(bet => bet > chosen) : allowed().findLast(bet => bet < chosen),
    choose(bet: number | undefined): void {
      if (bet === undefined) return;
      chosen = bet;
      device.write(key, String(bet));
    },
  };
}
