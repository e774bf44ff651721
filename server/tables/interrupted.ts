import { list } from '../../logic/base/input.ts';
import type { Facts } from '../base/facts.ts';

/**
 * Remembers who plays, for the case that the game server stops. What they paid then goes back by
 * itself, but they have to hear of it when they return.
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
    /** Whether a stop ended this player's match; true only once. */
    take: (player: number): boolean => interrupted.delete(player),
  };
}
