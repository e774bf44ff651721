import type { Friend } from '../../logic/portal/account.ts';
import { cups } from '../../logic/tourneys/cups.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { endInvitesFrom } from './open-invites.ts';

export type PlayerLocation = NonNullable<Friend['where']>;

/**
 * Returns the game, and the table at which the player sits. Leaves out the table if the viewer may
 * not join it, as with private tables.
 */
export function locationOf(
  { tables }: Services,
  game: string,
  player: number,
  viewer = player,
): PlayerLocation {
  const table = tables.seatOf(player, game);
  if (!table || table.admits?.(viewer) === false) return { game };
  return { game, tableId: table.id, tableName: table.name ?? '' };
}

/** Returns the game that the player has open, and the table at which they sit. */
export function whereIs(
  services: Services,
  player: number,
  viewer?: number,
): PlayerLocation | undefined {
  const game = services.live.gameOf(player);
  return game && services.settings.gameName(game)
    ? locationOf(services, game, player, viewer)
    : undefined;
}

const REPORT_MS = 500;
const ABSENCE_MS = 60_000;

/**
 * Returns the game to which a page belongs. A tournament's lobby counts as the tournament's game,
 * so that friends aren't notified each time a player moves between lobby and table.
 */
const gameOfPage = (game?: string): string | undefined =>
  game === 'turneu' ? 'pokerro' : (cups.find(({ page }) => page === game)?.game ?? game);

/**
 * Notifies friends when a player comes online or opens a game. Short absences don't count, because
 * the connection is interrupted whenever a player opens another page. Returning to the lobby
 * doesn't count either.
 */
export function notifyFriends(services: Services): void {
  const { store, live, players, settings, tables, now } = services;
  const lastNotified = new Map<number, { game?: string; forget?: NodeJS.Timeout }>();

  const hasInvited = (inviter: number, player: number): boolean =>
    store.get(
      "SELECT 1 FROM notices WHERE player = ? AND sender = ? AND kind = 'invite' AND at > ?",
      player,
      inviter,
      now() - ABSENCE_MS,
    ) !== undefined;

  function notifyAbout({ id, name }: Player): void {
    if (!live.online(id)) return;
    const where = whereIs(services, id);
    const last = lastNotified.get(id);
    clearTimeout(last?.forget);
    if (last && (!where || gameOfPage(where.game) === gameOfPage(last.game))) return;
    lastNotified.set(id, { game: where?.game });
    const event = {
      from: id,
      name: players.find(id)?.name ?? name,
      game: where?.game,
      gameName: where && settings.gameName(where.game),
    };
    const table = where && tables.seatOf(id, where.game);
    for (const friend of players.mutualFriends(id)) {
      // Friends at the same table already see the player there, and a friend who invited the player
      // gets a reply instead.
      const together = table
        ? tables.seatOf(friend, where.game)?.id === table.id
        : tables.namespaceOf('pokerturneu')?.together?.(id, friend);
      if (together || hasInvited(friend, id)) continue;
      const tableId = table?.admits?.(friend) === false ? undefined : table?.id;
      live.send(friend, 'friendOnline', { ...event, tableId });
    }
  }

  live.onPresence((player, what) => {
    if (what === 'plays') notifyAbout(player);
    else if (what === 'idle') endInvitesFrom(services, player.id);
    // Waits a moment, because game pages report their game right after connecting.
    else if (what === 'came') setTimeout(notifyAbout, REPORT_MS, player).unref();
    else {
      store.run('UPDATE players SET last_seen = ? WHERE id = ?', now(), player.id);
      const last = lastNotified.get(player.id);
      if (!last) return;
      clearTimeout(last.forget);
      last.forget = setTimeout(() => {
        lastNotified.delete(player.id);
        if (!store.closed) endInvitesFrom(services, player.id);
      }, ABSENCE_MS).unref();
    }
  });
}
