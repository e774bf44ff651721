import type { Room } from './space.ts';

const READY_MS = 1500;

/** Messages to players who may just be away: the latest one missed is read when they are back. */
export function openMessages({ connected, send }: Pick<Room, 'connected' | 'send'>) {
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
      // Not before the page has opened, or found out that its table is gone.
      if (text) setTimeout(say, READY_MS, player, text).unref?.();
    },
  };
}
