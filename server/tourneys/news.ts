import type { TablePushes } from '../../logic/portal/table-pushes.ts';
import type { EveningPushes } from '../../logic/portal/tourneys/evening.ts';
import type { KnockoutPushes } from '../../logic/portal/tourneys/knockout.ts';
import type { Room } from '../tables/space.ts';

type Pushes = EveningPushes & KnockoutPushes;
type Told<E extends keyof Pushes> = Omit<Pushes[E], 'game'>;

/**
 * Brings a tournament's news to its players, wherever they are meanwhile. `pages` show them by
 * themselves; `isHere` tells who has one open, be it behind another.
 */
export function openNews(room: Room, about: object, pages: string[], isHere = room.connected) {
  const { live, settings } = room.services;
  const missed = new Map<number, (() => void)[]>();

  const send = <E extends keyof Pushes>(player: number, event: E, data: Told<E>): void =>
    room.send(player, event, { ...about, ...data } as TablePushes[E]);

  return {
    send,
    /** Whoever has no page of the tournament open, or none that can be read, hears it with the next one. */
    tell<E extends keyof Pushes>(
      player: number,
      event: E,
      data: Told<E>,
      /** Some news are of no use any more when they are heard. */
      holds = () => true,
    ): void {
      const covered = settings.all().maintenance.on;
      if (isHere(player) && !covered) return send(player, event, data);
      const later = (): void => void (holds() && send(player, event, data));
      missed.set(player, [...(missed.get(player) ?? []), later]);
    },
    catchUp(player: number): void {
      const news = missed.get(player) ?? [];
      missed.delete(player);
      for (const tell of news) tell();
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
