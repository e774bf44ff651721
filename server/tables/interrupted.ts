import { list } from '../../logic/base/input.ts';
import type { Facts } from '../base/facts.ts';

/**
 * Remembers who is playing, in case the server stops. The stakes are refunded automatically, but
 * the players have to be informed when they return.
 */
export function openInterrupted(facts: Facts, factName: string) {
  const interrupted = new Set(list(facts.read(factName)));
  let lastSaved = '';
  if (interrupted.size > 0) facts.write(factName, []);

  return {
    savePlayers(players: unknown[]): void {
      if (players.join() === lastSaved) return;
      lastSaved = players.join();
      facts.write(factName, players);
    },
    /** Returns whether a server stop ended this player's match; true only the first time. */
    wasInterrupted: (player: number): boolean => interrupted.delete(player),
  };
}
