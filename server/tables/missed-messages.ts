import type { Room } from './space.ts';

const READY_MS = 1500;

/**
 * Sends messages to players. One who has no page open gets the latest message on returning, if it
 * still `applies` then.
 */
export function openMessages(
  { connected, send }: Pick<Room, 'connected' | 'send'>,
  applies: (player: number, text: string) => boolean,
) {
  const missed = new Map<number, string>();
  const say = (player: number, text: string): void => send(player, 'queueMsg', { text });
  return {
    tell(player: number, text: string): void {
      if (connected(player)) say(player, text);
      else missed.set(player, text);
    },
    /** Call it when a page has been opened; `more` is what it finds out by itself. */
    catchUp(player: number, more?: string): void {
      const text = more ?? missed.get(player);
      missed.delete(player);
      if (!text) return;
      // Not before the page has opened, or found out that its table is gone.
      setTimeout(() => applies(player, text) && say(player, text), READY_MS).unref?.();
    },
  };
}
