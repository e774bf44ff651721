import type { Room } from '../tables/space.ts';

interface Item {
  event: string;
  data: object;
  /** Some news are of no use any more when they are heard. */
  holds(): boolean;
}

/**
 * Brings a tournament's news to its players, wherever they are meanwhile. `pages` show them by
 * themselves; `isHere` tells who has one open, be it behind another.
 */
export function openNews(room: Room, about: object, pages: string[], isHere = room.connected) {
  const { live, settings } = room.services;
  const missed = new Map<number, Item[]>();

  const send = (player: number, event: string, data: object): void =>
    room.send(player, event, { ...about, ...data });

  return {
    send,
    /** Whoever has no page of the tournament open, or none that can be read, hears it with the next one. */
    tell(player: number, event: string, data: object, holds = () => true): void {
      const covered = settings.all().maintenance.on;
      if (isHere(player) && !covered) send(player, event, data);
      else missed.set(player, [...(missed.get(player) ?? []), { event, data, holds }]);
    },
    catchUp(player: number): void {
      const items = missed.get(player) ?? [];
      missed.delete(player);
      for (const { event, data, holds } of items) if (holds()) send(player, event, data);
    },
    /** Whoever is elsewhere in the portal is called as friends call each other. */
    call(player: number, name: string, game: string, gameName: string, tableId?: string): void {
      const shown = live.gameOf(player);
      if (shown && [game, ...pages].includes(shown)) return;
      live.send(player, 'invite', { name, game, gameName, tableId });
    },
  };
}

export type News = ReturnType<typeof openNews>;
