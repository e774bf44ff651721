import { record } from '../../logic/base/input.ts';
import { CALL_MS, type InviteReply, type Whereabouts } from '../../logic/portal/account.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { type Api, Refusal } from '../web/api.ts';
import { otherFriend } from './friends.ts';
import { whereIs } from './presence.ts';

/** A call may be answered at its last moment; who has to fetch the phone first needs longer. */
const ANSWER_MS = 2000;
const FETCH_MS = 60_000;

/**
 * Tells the friend at once where pages are open, else on the friend's devices, and leaves the
 * invitation among the messages. Answers whether a device is told.
 */
export function invite(
  { notices, live, settings, push, tables }: Services,
  player: Player,
  friend: number,
  { game, tableId }: { game?: string; tableId?: string | null },
): boolean {
  const gameName = game && settings.gameName(game);
  const msgId = notices.add(friend, 'invite', player.id, { game, tableId, gameName });
  live.send(friend, 'invite', { name: player.name, game, gameName, tableId, msgId });
  const told = gameName
    ? push.tell(friend, 'call', [player.name, gameName], { game, table: tableId })
    : push.tell(friend, 'together', [player.name], {});
  const waitMs = told && !live.online(friend) ? FETCH_MS : CALL_MS + ANSWER_MS;
  if (tableId) tables.space(game)?.call?.(player.id, friend, waitMs);
  return told;
}

export function inviteCalls(api: Api, services: Services): void {
  const { store, live, settings, notices, tables, now } = services;

  /** Only the ids are taken out of the page's address; the address itself goes nowhere. */
  function placeIn(url: unknown): { game: string; tableId: string | null } | undefined {
    const address = typeof url === 'string' ? url : '';
    const game = /\/games\/([\w-]+)\//.exec(address)?.[1];
    if (!game || !settings.gameName(game)) return undefined;
    const table = new URLSearchParams(address.split('?')[1]?.split('#')[0]).get('table');
    return { game, tableId: table && /^[\w.:-]{1,60}$/.test(table) ? table : null };
  }

  /** Both shall meet: the friend is led to where the caller is by now. */
  async function meet(
    player: number,
    caller: number,
    { game, tableId }: Whereabouts,
  ): Promise<InviteReply> {
    const seat = game && tables.seatOf(caller, game);
    const where = seat ? { game, tableId: seat.id } : whereIs(services, caller);
    const place = where?.tableId ? where : { game, tableId };
    const space = tables.space(place.game);
    // Some tables stand and wait for whoever was invited.
    if (!where && (!game || space?.welcome)) return { gone: true };
    try {
      if (where?.tableId) await space?.welcome?.(player, where.tableId);
    } catch {
      // The page shows the table, and says why there is no seat.
    }
    return { game: place.game, tableId: place.tableId };
  }

  api.on('POST /api/friends/:id/invite', async ({ player, params, body }) => {
    const friend = otherFriend(services, player, params.id);
    // A page framed by the host site gives that site's address, which names no game.
    const offline = !live.online(friend.id);
    const place = placeIn(body.url) ?? whereIs(services, player.id);
    if (!place) throw new Refusal('Intră întâi într-un joc, apoi cheamă-ți prietenii acolo.');
    const open = store.get(
      `SELECT 1 FROM notices WHERE player = ? AND sender = ? AND kind = 'invite' AND at > ?
       AND data NOT LIKE '%"reply"%'`,
      friend.id,
      player.id,
      now() - CALL_MS,
    );
    if (open) throw new Refusal('Invitația e trimisă. Așteaptă răspunsul.');
    return { push: invite(services, player, friend.id, place), offline };
  });

  api.on('POST /api/invites/:notice/reply', async ({ player, params, body }) => {
    const accept = body.accept === true;
    const notice = store.get<{ id: number; sender: number; data: string }>(
      "SELECT id, sender, data FROM notices WHERE id = ? AND player = ? AND kind = 'invite'",
      Number(params.notice),
      player.id,
    );
    if (!notice) throw new Refusal('Invitația nu mai există.', 404);
    const data = record(JSON.parse(notice.data)) as Whereabouts & { reply?: string };
    const answer = accept ? await meet(player.id, notice.sender, data) : {};
    if (!accept) tables.space(data.game)?.decline?.(player.id, data.tableId ?? '');
    if (data.reply) return answer;
    store.run(
      'UPDATE notices SET data = ?, read = 1 WHERE id = ?',
      JSON.stringify({ ...data, reply: accept ? 'yes' : 'no' }),
      notice.id,
    );
    const gameName = typeof data.gameName === 'string' ? data.gameName : undefined;
    live.send(notice.sender, 'inviteReply', { accept, name: player.name, gameName });
    notices.add(notice.sender, 'invite_reply', player.id, { accept, gameName });
    live.send(player.id, 'unread', { unread: notices.unread(player.id) });
    return answer;
  });
}
