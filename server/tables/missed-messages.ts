import type { Hub } from './namespace.ts';

const READY_MS = 1500;

/**
 * Sends messages to players. A player without an open page gets the latest message on returning, if
 * `isRelevant` still returns true for it.
 */
export function openMessages(
  { connected, send }: Pick<Hub, 'connected' | 'send'>,
  isRelevant: (player: number, text: string) => boolean,
) {
  const missed = new Map<number, string>();
  const say = (player: number, text: string): void => send(player, 'queueMsg', { text });
  return {
    notify(player: number, text: string): void {
      if (connected(player)) say(player, text);
      else missed.set(player, text);
    },
    /**
     * Call this when the player has opened a page. `more` is a message that replaces the missed
     * one.
     */
    sendMissed(player: number, more?: string): void {
      const text = more ?? missed.get(player);
      missed.delete(player);
      if (!text) return;
      // The page first needs time to load, or to notice that its table is gone.
      setTimeout(() => isRelevant(player, text) && say(player, text), READY_MS).unref?.();
    },
  };
}
