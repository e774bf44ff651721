import { GameError } from '../../logic/base/error.ts';
import { own, whole } from '../../logic/base/input.ts';
import { CALL_MS, type InviteReply } from '../../logic/portal/account.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { type Api, Refusal } from '../web/api.ts';
import { endCall, endCallsTo, type FriendCall, openCall, rings } from './calls.ts';
import { otherFriend } from './friends.ts';
import { whereIs } from './presence.ts';

/** A call may be answered at its last moment; who has to fetch the phone first needs longer. */
const ANSWER_MS = 2000;
const FETCH_MS = 60_000;

export const RINGING = 'Invitația e trimisă. Așteaptă răspunsul.';

/**
 * Tells the friend at once where pages are open, else on the friend's devices, and leaves the
 * invitation among the messages. Answers whether a device is told.
 */
export function invite(
  services: Services,
  player: Player,
  friend: number,
  place: Pick<FriendCall, 'game' | 'tableId' | 'stands'>,
): boolean {
  const { notices, live, settings, push, tables } = services;
  const { game, tableId } = place;
  const gameName = game && settings.gameName(game);
  const table = tableId ? tables.space(game)?.find?.(tableId, friend)?.view(friend) : undefined;
  const stake = whole(own(table, 'stake'));
  const keepSeat = (ms: number) => tableId && tables.space(game)?.call?.(player.id, friend, ms);
  endCallsTo(services, friend, player.id);
  keepSeat(CALL_MS + ANSWER_MS);
  const msgId = notices.add(friend, 'invite', player.id, { ...place, gameName, stake });
  live.send(friend, 'invite', {
    from: player.id,
    name: player.name,
    game,
    gameName,
    tableId,
    stake,
    msgId,
  });
  const told = gameName
    ? push.tell(friend, 'call', [player.name, gameName], { game, table: tableId })
    : push.tell(friend, 'together', [player.name], {});
  if (told && !live.online(friend)) keepSeat(FETCH_MS);
  return told;
}

/** Tables say why not by a plain error; anything else is a fault of ours. */
const refusal = (error: unknown): unknown => {
  const said = error instanceof Error && [Error, GameError].includes(error.constructor as never);
  return said ? new Refusal((error as Error).message, 409) : error;
};

export function inviteCalls(api: Api, services: Services): void {
  const { live, settings, notices, tables } = services;

  /** Only the ids are taken out of the page's address; the address itself goes nowhere. */
  function placeIn(url: unknown): { game: string; tableId: string | null } | undefined {
    const address = typeof url === 'string' ? url : '';
    const game = /\/games\/([\w-]+)\//.exec(address)?.[1];
    if (!game || !settings.gameName(game)) return undefined;
    const table = new URLSearchParams(address.split('?')[1]?.split('#')[0]).get('table');
    return { game, tableId: table && /^[\w.:-]{1,60}$/.test(table) ? table : null };
  }

  /** Both shall meet: the friend is led to where the caller is by now. */
  async function meet(player: number, call: FriendCall, quit: boolean): Promise<InviteReply> {
    const { caller, game, tableId, stands } = call;
    const seat = game && tables.seatOf(caller, game);
    const where = seat ? { game, tableId: seat.id } : whereIs(services, caller);
    const place = where?.tableId ? where : call;
    const held = tables.seatOf(player, place.game ?? '');
    // Chips lie where they were bought until their player agrees to stand up.
    if (held && held.id !== place.tableId && !quit && !tables.space(place.game)?.welcome) {
      throw new Refusal(`Stai deja la ${held.name}.`, 409);
    }
    if (where?.tableId) {
      try {
        await tables.space(where.game)?.welcome?.(player, where.tableId, quit);
      } catch (error) {
        throw refusal(error);
      }
      return where;
    }
    if (stands) return { game, tableId };
    // Nobody shall pay for a seat at a table that the caller has left.
    if (!where || (tableId && tables.space(game)?.call)) return { gone: true };
    return { game: where.game, tableId: where.game === game ? tableId : null };
  }

  api.on('POST /api/friends/:id/invite', async ({ player, params, body }) => {
    const friend = otherFriend(services, player, params.id);
    // A page framed by the host site gives that site's address, which names no game.
    const offline = !live.online(friend.id);
    const place = placeIn(body.url) ?? whereIs(services, player.id);
    if (!place) throw new Refusal('Intră întâi într-un joc, apoi cheamă-ți prietenii acolo.');
    if (rings(services, friend.id, player.id)) throw new Refusal(RINGING);
    try {
      return { push: invite(services, player, friend.id, place), offline };
    } catch (error) {
      throw refusal(error);
    }
  });

  api.on('POST /api/invites/:notice/reply', async ({ player, params, body }) => {
    const accept = body.accept === true;
    const call = openCall(services, player.id, Number(params.notice));
    if (!call) throw new Refusal('Invitația a expirat.', 410);
    const answer = accept ? await meet(player.id, call, body.quit === true) : {};
    if (answer.gone) {
      endCall(services, player.id, call);
      return answer;
    }
    endCall(services, player.id, call, accept ? 'yes' : 'no');
    const { caller, gameName } = call;
    const { game = '', tableId } = answer;
    // Where seats are kept for friends, whoever has none waits for one.
    const kept = tableId && tables.space(game)?.welcome;
    const waits = Boolean(kept) && tables.seatOf(player.id, game)?.id !== tableId;
    const reply = { accept, gameName, ...(waits && { waits }) };
    live.send(caller, 'inviteReply', { from: player.id, name: player.name, ...reply });
    notices.add(caller, 'invite_reply', player.id, { accept, gameName });
    return answer;
  });
}
