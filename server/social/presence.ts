import type { Friend } from '../../logic/portal/account.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { endCallsOf } from './calls.ts';

export type Where = NonNullable<Friend['where']>;

/** The game that the player's page shows, and the table where the player sits in it. */
export function whereIs({ live, tables, settings }: Services, player: number): Where | undefined {
  const game = live.gameOf(player);
  if (!game || !settings.gameName(game)) return undefined;
  const table = tables.seatOf(player, game);
  return table ? { game, tableId: table.id, tableName: table.name ?? '' } : { game };
}

const REPORT_MS = 500;
const ABSENCE_MS = 60_000;

/**
 * Tells friends when a player comes online or opens a game. Going from page to page closes one
 * connection and opens the next, so short absences and the way back to the lobby are no news.
 */
export function tellFriends(services: Services): void {
  const { store, live, players, settings, now } = services;
  const told = new Map<number, { game?: string; forget?: NodeJS.Timeout }>();

  const hasCalled = (caller: number, player: number): boolean =>
    store.get(
      "SELECT 1 FROM notices WHERE player = ? AND sender = ? AND kind = 'invite' AND at > ?",
      player,
      caller,
      now() - ABSENCE_MS,
    ) !== undefined;

  function tell({ id, name }: Player): void {
    if (!live.online(id)) return;
    const where = whereIs(services, id);
    const last = told.get(id);
    clearTimeout(last?.forget);
    if (last && (!where || where.game === last.game)) return;
    told.set(id, { game: where?.game });
    const news = {
      from: id,
      name: players.find(id)?.name ?? name,
      game: where?.game,
      gameName: where && settings.gameName(where.game),
      tableId: where?.tableId,
    };
    for (const friend of players.mutualFriends(id)) {
      // Whoever is at the same table sees it there, and whoever has called has an answer.
      const together = where?.tableId && whereIs(services, friend)?.tableId === where.tableId;
      if (!together && !hasCalled(friend, id)) live.send(friend, 'friendOnline', news);
    }
  }

  live.onPresence((player, what) => {
    if (what === 'plays') tell(player);
    else if (what === 'rests') endCallsOf(services, player.id);
    // A page says at once which game it shows; one that does not is just online.
    else if (what === 'came') setTimeout(tell, REPORT_MS, player).unref();
    else {
      store.run('UPDATE players SET last_seen = ? WHERE id = ?', now(), player.id);
      const last = told.get(player.id);
      if (!last) return;
      clearTimeout(last.forget);
      last.forget = setTimeout(() => {
        told.delete(player.id);
        if (!store.closed) endCallsOf(services, player.id);
      }, ABSENCE_MS).unref();
    }
  });
}
