import type { Friend } from '../../logic/portal/account.ts';
import { cups } from '../../logic/tourneys/cups.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { endCallsOf } from './calls.ts';

export type Where = NonNullable<Friend['where']>;

/**
 * The game, and the table where the player sits in it. Of one to which the viewer may not come, as of
 * a private one, nothing is told.
 */
export function placeOf(
  { tables }: Services,
  game: string,
  player: number,
  viewer = player,
): Where {
  const table = tables.seatOf(player, game);
  if (!table || table.admits?.(viewer) === false) return { game };
  return { game, tableId: table.id, tableName: table.name ?? '' };
}

/** The game that the player's page shows, with the table. */
export function whereIs(services: Services, player: number, viewer?: number): Where | undefined {
  const game = services.live.gameOf(player);
  return game && services.settings.gameName(game)
    ? placeOf(services, game, player, viewer)
    : undefined;
}

const REPORT_MS = 500;
const ABSENCE_MS = 60_000;

/** Players of a tournament go to and fro between its lobby and its tables: that is no news. */
const playOf = (game?: string): string | undefined =>
  game === 'turneu' ? 'pokerro' : (cups.find(({ page }) => page === game)?.game ?? game);

/**
 * Tells friends when a player comes online or opens a game. Going from page to page closes one
 * connection and opens the next, so short absences and the way back to the lobby are no news.
 */
export function tellFriends(services: Services): void {
  const { store, live, players, settings, tables, now } = services;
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
    if (last && (!where || playOf(where.game) === playOf(last.game))) return;
    told.set(id, { game: where?.game });
    const news = {
      from: id,
      name: players.find(id)?.name ?? name,
      game: where?.game,
      gameName: where && settings.gameName(where.game),
    };
    const table = where && tables.seatOf(id, where.game);
    for (const friend of players.mutualFriends(id)) {
      // Whoever is at the same table sees it there, and whoever has called has an answer.
      const together = table
        ? tables.seatOf(friend, where.game)?.id === table.id
        : tables.space('pokerturneu')?.together?.(id, friend);
      if (together || hasCalled(friend, id)) continue;
      const tableId = table?.admits?.(friend) === false ? undefined : table?.id;
      live.send(friend, 'friendOnline', { ...news, tableId });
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
