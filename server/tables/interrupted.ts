import { list } from '../../logic/base/input.ts';
import type { Facts } from '../base/facts.ts';

/**
 * Remembers who is playing, in case the server stops. The stakes are refunded automatically, but
 * the players have to be informed when they return.
 */
export function openInterrupted(facts: Facts, kept: string) {
  const interrupted = new Set(list(facts.read(kept)));
  let noted = '';
  if (interrupted.size > 0) facts.write(kept, []);

  return {
    note(players: unknown[]): void {
      if (players.join() === noted) return;
      noted = players.join();
      facts.write(kept, players);
    },
    /** Returns whether a server stop ended this player's match; true only the first time. */
    take: (player: number): boolean => interrupted.delete(player),
  };
}
