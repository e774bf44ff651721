import type { TableServerEvents } from '../../logic/portal/table-events.ts';
import type { EveningServerEvents } from '../../logic/portal/tourneys/evening.ts';
import type { KnockoutServerEvents } from '../../logic/portal/tourneys/knockout.ts';
import type { Hub } from '../tables/namespace.ts';

type Pushes = EveningServerEvents & KnockoutServerEvents;
type EventData<E extends keyof Pushes> = Omit<Pushes[E], 'game'>;

/**
 * Sends a tournament's notifications to its players. `pages` are the pages that show them. `isHere`
 * returns whether the player has one of them open, even in a background tab.
 */
export function openNotifications(
  hub: Hub,
  about: object,
  pages: string[],
  isHere = hub.connected,
) {
  const { live, settings } = hub.services;
  const missed = new Map<number, (() => void)[]>();

  const send = <E extends keyof Pushes>(player: number, event: E, data: EventData<E>): void =>
    hub.send(player, event, { ...about, ...data } as TableServerEvents[E]);

  return {
    send,
    /**
     * Sends a notification. If the player has no page of the tournament open, or during
     * maintenance, keeps it until the player opens one.
     */
    notify<E extends keyof Pushes>(
      player: number,
      event: E,
      data: EventData<E>,
      /** Returns whether a kept notification is still relevant. */
      isRelevant = () => true,
    ): void {
      const covered = settings.all().maintenance.on;
      if (isHere(player) && !covered) return send(player, event, data);
      const later = (): void => void (isRelevant() && send(player, event, data));
      missed.set(player, [...(missed.get(player) ?? []), later]);
    },
    sendMissed(player: number): void {
      const waiting = missed.get(player) ?? [];
      missed.delete(player);
      for (const sendNow of waiting) sendNow();
    },
    /**
     * If the player is elsewhere in the portal, sends an invitation that looks like one from a
     * friend.
     */
    invite(player: number, name: string, game: string, gameName: string, tableId?: string): void {
      const shown = live.gameOf(player);
      if (shown && [game, ...pages].includes(shown)) return;
      live.send(player, 'invite', { name, game, gameName, tableId });
    },
  };
}

export type Notifications = ReturnType<typeof openNotifications>;
