import { Refusal } from '../../logic/base/error.ts';
import type { Friend } from '../../logic/portal/account.ts';
import { DAY } from '../base/week.ts';
import { nameKey, type Player } from '../players.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { endInvitesTo } from './open-invites.ts';
import { whereIs } from './presence.ts';

const SHOWN_PLAYERS = 20;
/**
 * Upper limit for the search by the beginning of a name: sorts after every character that a name
 * can contain.
 */
const LAST_LETTER = '\u{10ffff}';
/** A player who is added again by the same friend within this time isn't notified again. */
const NOTICE_INTERVAL_MS = DAY;

interface Row {
  id: number;
  name: string;
  level: number;
  best_win: number;
  created_at: number;
}
const CARD_COLUMNS = 'id, name, level, best_win, created_at';

export function friendCalls(api: Api, services: Services): void {
  const { store, players, live, notices } = services;

  const cardOf = (row: Row, viewer: number, friends: Set<number>) => ({
    id: row.id,
    name: row.name,
    level: row.level,
    bestWin: row.best_win,
    online: live.online(row.id),
    where: players.trusts(row.id, viewer) ? whereIs(services, row.id, viewer) : undefined,
    friend: friends.has(row.id),
    me: row.id === viewer,
    since: row.created_at,
  });

  api.on('GET /api/players/search', ({ player, query }) => {
    const part = typeof query.q === 'string' ? nameKey(query.q.trim()) : '';
    if (part.length < 2) return { players: [] };
    // Admins also find hidden and banned players, so that they can ban them or lift a ban.
    const shown = player.role === 'admin' ? '' : 'AND hide_profile = 0 AND banned IS NULL';
    const found = store.all<Row>(
      `SELECT ${CARD_COLUMNS} FROM players WHERE name_key >= ? AND name_key < ? ${shown}
       ORDER BY name_key, last_seen DESC LIMIT ?`,
      part,
      `${part}${LAST_LETTER}`,
      SHOWN_PLAYERS,
    );
    const friends = players.friendsOf(player.id);
    return { players: found.map(row => cardOf(row, player.id, friends)) };
  });

  api.on('GET /api/players/:id', ({ player, params }) => {
    const { id } = findOtherPlayer(services, player, params.id, true);
    const row = store.get<Row>(`SELECT ${CARD_COLUMNS} FROM players WHERE id = ?`, id)!;
    return { player: cardOf(row, player.id, players.friendsOf(player.id)) };
  });

  api.on('GET /api/friends', ({ player }) => {
    const rows = store.all<{ id: number; name: string; last_seen: number }>(
      `SELECT id, name, last_seen FROM friends JOIN players ON id = friend WHERE player = ?
       ORDER BY name_key`,
      player.id,
    );
    const mutual = players.mutualFriends(player.id);
    return {
      friends: rows.map(
        ({ id, name, last_seen }): Friend =>
          mutual.has(id)
            ? {
                id,
                name,
                online: live.online(id),
                lastSeen: last_seen,
                where: whereIs(services, id, player.id),
              }
            : { id, name, online: false, pending: true },
      ),
    };
  });

  api.on('POST /api/friends/:id', ({ player, params }) => {
    const friend = findOtherPlayer(services, player, params.id);
    const { changes } = store.run(
      'INSERT INTO friends VALUES (?, ?) ON CONFLICT DO NOTHING',
      player.id,
      friend.id,
    );
    const wasNotified = store.get(
      "SELECT 1 FROM notices WHERE player = ? AND sender = ? AND kind = 'friend' AND at > ?",
      friend.id,
      player.id,
      services.now() - NOTICE_INTERVAL_MS,
    );
    if (changes && !wasNotified) {
      live.send(friend.id, 'friendAdded', { id: player.id, name: player.name });
      notices.add(friend.id, 'friend', player.id, {});
    }
    return {};
  });

  api.on('DELETE /api/friends/:id', ({ player, params }) => {
    const friend = Number(params.id);
    // Ends the friendship in both directions, so that the removed player can no longer see where
    // the other one plays, or join them there.
    store.run(
      'DELETE FROM friends WHERE (player = ? AND friend = ?) OR (friend = ? AND player = ?)',
      player.id,
      friend,
      player.id,
      friend,
    );
    endInvitesTo(services, friend, player.id);
    endInvitesTo(services, player.id, friend);
    for (const namespace of services.tables.all()) namespace.onUnfriended?.();
    return {};
  });
}

/**
 * Returns the player with the id from the request. Players with a hidden profile are found only by
 * those whom they added as friends.
 */
function findOtherPlayer(
  { players, store }: Services,
  player: Player,
  id: string,
  orSelf = false,
): Player {
  const other = players.find(Number(id));
  const hidden = () =>
    store.get('SELECT 1 FROM players WHERE id = ? AND hide_profile = 1', Number(id)) &&
    !players.trusts(Number(id), player.id);
  const self = other?.id === player.id;
  if (!other || (!self && hidden())) throw new Refusal('Jucător inexistent.', 404);
  if (self && !orSelf) throw new Refusal('Acesta ești tu.');
  return other;
}

/**
 * Like `findOtherPlayer`, but throws unless the other player has added this one as a friend,
 * because strangers may not send messages or invitations.
 */
export function findFriend(services: Services, player: Player, id: string): Player {
  const other = findOtherPlayer(services, player, id);
  if (!services.players.trusts(other.id, player.id)) {
    throw new Refusal(`${other.name} nu te-a adăugat încă la prieteni.`, 403);
  }
  return other;
}
