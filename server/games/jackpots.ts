import type { JackpotStore } from '../../logic/base/records.ts';
import type { Services } from '../services.ts';

/**
 * The game whose jackpot is shared by all players. In all other games, each player has a separate
 * jackpot.
 */
const SHARED = 'vpoker';
interface JackpotWin {
  name: string;
  amount: number;
}

/**
 * Delay of the announcement, so that it doesn't appear before the winner's cards are turned over.
 */
const ANNOUNCEMENT_DELAY_MS = 2000;

export interface Jackpot extends JackpotStore {
  /** Returns the credit taken from the jackpot by the current action. */
  taken(): number;
  /** Returns the last winner, shown to everybody who opens the game. */
  last(): { name: string; amount: number } | null;
  won(name: string): void;
}

export function jackpotOf(
  { keyValues, live }: Services,
  game: string,
  player: number,
  seed: number,
): Jackpot {
  const name = game === SHARED ? `jackpot ${game}` : `jackpot ${game} ${player}`;
  const read = (): number => (keyValues.read(name) as number | undefined) ?? seed;
  let taken = 0;

  return {
    get: () => Math.floor(read()),
    add: amount => keyValues.write(name, read() + amount),
    take(amount, floor) {
      taken += amount;
      keyValues.write(name, Math.max(floor, read() - amount));
    },
    taken: () => taken,
    last() {
      const last = game === SHARED && (keyValues.read(`${name} last`) as JackpotWin | undefined);
      return last ? { name: last.name, amount: last.amount } : null;
    },
    won(winner) {
      if (game !== SHARED) return;
      const last = { name: winner, amount: taken };
      keyValues.write(`${name} last`, { ...last, player });
      setTimeout(live.sendAll, ANNOUNCEMENT_DELAY_MS, 'vpJackpot', last).unref();
    },
  };
}
