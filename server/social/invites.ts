import { record } from '../../logic/base/input.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { type Api, Refusal } from '../web/api.ts';
import { otherPlayer } from './friends.ts';
import { whereIs } from './presence.ts';

/**
 * Tells the friend at once where pages are open, else on the friend's devices, and leaves the
 * invitation among the messages. Answers whether a device is told.
 */
export function invite(
  { notices, live, settings, push }: Services,
  player: Player,
  friend: number,
  { game, tableId }: { game?: string; tableId?: string | null },
): boolean {
  const gameName = game && settings.gameName(game);
  const msgId = notices.add(friend, 'invite', player.id, { game, tableId, gameName });
  live.send(friend, 'invite', { name: player.name, game, gameName, tableId, msgId });
  return gameName
    ? push.tell(friend, 'call', [player.name, gameName], { game, table: tableId })
    : push.tell(friend, 'together', [player.name], {});
}

export function inviteCalls(api: Api, services: Services): void {
  const { store, live, settings, notices } = services;

  /** Only the ids are taken out of the page's address; the address itself goes nowhere. */
  function placeIn(url: unknown): { game: string; tableId: string | null } | undefined {
    const address = typeof url === 'string' ? url : '';
    const game = /\/games\/([\w-]+)\//.exec(address)?.[1];
    if (!game || !settings.gameName(game)) return undefined;
    const table = new URLSearchParams(address.split('?')[1]?.split('#')[0]).get('table');
    return { game, tableId: table && /^[\w.:-]{1,60}$/.test(table) ? table : null };
  }

  api.on('POST', '/api/friends/:id/invite', async ({ player, params, body }) => {
    const friend = otherPlayer(services, player, params.id);
    // A page framed by the host site gives that site's address, which names no game.
    const offline = !live.online(friend.id);
    const place = placeIn(body.url) ?? whereIs(services, player.id) ?? {};
    return { push: invite(services, player, friend.id, place), offline };
  });

  api.on('POST', '/api/invites/:notice/reply', ({ player, params, body }) => {
    const accept = body.accept === true;
    const notice = store.get<{ id: number; sender: number; data: string }>(
      "SELECT id, sender, data FROM notices WHERE id = ? AND player = ? AND kind = 'invite'",
      ...[Number(params.notice), player.id],
    );
    if (!notice) throw new Refusal('Invitația nu mai există.', 404);
    const data = record(JSON.parse(notice.data));
    if (data.reply) return {};
    store.run(
      'UPDATE notices SET data = ?, read = 1 WHERE id = ?',
      ...[JSON.stringify({ ...data, reply: accept ? 'yes' : 'no' }), notice.id],
    );
    const gameName = typeof data.gameName === 'string' ? data.gameName : undefined;
    live.send(notice.sender, 'inviteReply', { accept, name: player.name, gameName });
    notices.add(notice.sender, 'invite_reply', player.id, { accept, gameName });
    live.send(player.id, 'unread', { unread: notices.unread(player.id) });
    return {};
  });
}
