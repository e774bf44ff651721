import { Refusal } from '../../logic/base/error.ts';
import type { Conversation, Message, Notice } from '../../logic/portal/account.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { findFriend } from './friends.ts';

const LONGEST_TEXT = 500;
const SHOWN_MESSAGES = 200;

interface MessageRow {
  id: number;
  sender: number;
  receiver: number;
  text: string;
  at: number;
}
const toMessage = ({ id, sender, receiver, text, at }: MessageRow): Message => ({
  id,
  from: sender,
  to: receiver,
  text,
  ts: at,
});

export function messageCalls(api: Api, services: Services): void {
  const { store, players, live, notices, push, now } = services;

  /** Returns whether the player is online; always false if the viewer isn't a friend. */
  const isOnline = (player: number, viewer: number): boolean =>
    players.trusts(player, viewer) && live.online(player);

  const sendUnread = (player: number): void =>
    live.send(player, 'unread', { unread: notices.unread(player) });

  api.on('GET /api/inbox', ({ player: { id } }) => ({
    conversations: conversationsOf(id),
    notices: noticesOf(id),
  }));

  api.on('GET /api/inbox/unread', ({ player }) => ({ unread: notices.unread(player.id) }));

  api.on('POST /api/inbox/read', ({ player }) => {
    store.run('UPDATE notices SET read = 1 WHERE player = ? AND read = 0', player.id);
    sendUnread(player.id);
    return {};
  });

  api.on('GET /api/messages/:id', ({ player, params }) => {
    const id = Number(params.id);
    const rows = store.all<MessageRow>(
      `SELECT id, sender, receiver, text, at FROM messages
       WHERE (sender = ? AND receiver = ?) OR (sender = ? AND receiver = ?)
       ORDER BY id DESC LIMIT ?`,
      player.id,
      id,
      id,
      player.id,
      SHOWN_MESSAGES,
    );
    // Players can still read their old messages after the friendship has ended.
    const other = (rows.length > 0 && players.find(id)) || findFriend(services, player, params.id);
    const { changes } = store.run(
      'UPDATE messages SET read = 1 WHERE receiver = ? AND sender = ? AND read = 0',
      player.id,
      other.id,
    );
    if (changes) sendUnread(player.id);
    return {
      friend: { name: other.name, online: isOnline(id, player.id) },
      messages: rows.reverse().map(toMessage),
    };
  });

  api.on('POST /api/messages/:id', ({ player, params, body }) => {
    const other = findFriend(services, player, params.id);
    const text = typeof body.text === 'string' ? body.text.trim() : '';
    if (!text) throw new Refusal('Scrie un mesaj.');
    if (text.length > LONGEST_TEXT) throw new Refusal('Mesajul este prea lung.');
    const at = now();
    const { id } = store.run(
      'INSERT INTO messages (sender, receiver, text, at) VALUES (?, ?, ?, ?)',
      player.id,
      other.id,
      text,
      at,
    );
    // Deletes the messages that are too old to be shown.
    store.run(
      `DELETE FROM messages WHERE id IN (SELECT id FROM messages
       WHERE (sender = ? AND receiver = ?) OR (sender = ? AND receiver = ?)
       ORDER BY id DESC LIMIT -1 OFFSET ?)`,
      player.id,
      other.id,
      other.id,
      player.id,
      SHOWN_MESSAGES,
    );
    const msg = {
      ...toMessage({ id, sender: player.id, receiver: other.id, text, at }),
      kind: 'chat',
      fromName: player.name,
    };
    live.send(other.id, 'inbox', { unread: notices.unread(other.id), msg });
    live.send(player.id, 'dmSent', { msg });
    push.send(other.id, { kind: 'chat', title: `✉ ${player.name}`, body: text });
    return { msg };
  });

  function conversationsOf(player: number): Conversation[] {
    const rows = store.all<MessageRow & { other: number; unread: number }>(
      `SELECT other, id, sender, receiver, text, at,
         (SELECT count(*) FROM messages WHERE sender = other AND receiver = ? AND read = 0)
           AS unread
       FROM (SELECT other, max(id) AS last FROM (
           SELECT receiver AS other, id FROM messages WHERE sender = ?
           UNION ALL SELECT sender, id FROM messages WHERE receiver = ?) GROUP BY other)
       JOIN messages ON id = last ORDER BY id DESC`,
      player,
      player,
      player,
    );
    return rows.map(({ other, unread, sender, text, at }) => ({
      id: other,
      name: players.find(other)?.name ?? '',
      online: isOnline(other, player),
      unread,
      last: { mine: sender === player, text, ts: at },
    }));
  }

  function noticesOf(player: number): Notice[] {
    const friends = players.friendsOf(player);
    return store
      .all<{ id: number; kind: Notice['kind']; sender: number; data: string; at: number; read: 0 }>(
        'SELECT * FROM notices WHERE player = ? ORDER BY id DESC',
        player,
      )
      .map(({ id, kind, sender, data, at, read }) => ({
        id,
        kind,
        text: '',
        from: sender,
        fromName: players.find(sender)?.name ?? '',
        ts: at,
        read: Boolean(read),
        isFriend: friends.has(sender),
        data: JSON.parse(data),
      }));
  }
}
