import { list } from '../../logic/base/input.ts';
import type { KeyValues } from '../base/key-values.ts';

/**
 * Remembers who is playing, in case the server stops. The stakes are refunded automatically, but
 * the players have to be informed when they return.
 */
export function openInterrupted(keyValues: KeyValues, key: string) {
  const interrupted = new Set(list(keyValues.read(key)));
  let lastSaved = '';
  if (interrupted.size > 0) keyValues.write(key, []);

  return {
    savePlayers(players: unknown[]): void {
      if (players.join() === lastSaved) return;
      lastSaved = players.join();
      keyValues.write(key, players);
    },
    /** Returns whether a server stop ended this player's match; true only the first time. */
    wasInterrupted: (player: number): boolean => interrupted.delete(player),
  };
}
