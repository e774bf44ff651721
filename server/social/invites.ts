import { Refusal } from '../../logic/base/error.ts';
import { fieldOf, record, whole } from '../../logic/base/input.ts';
import { CALL_MS, type InviteReply, type Whereabouts } from '../../logic/portal/account.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { endCall, endCallsTo, type FriendCall, moveCall, openCall, rings } from './calls.ts';
import { otherFriend } from './friends.ts';
import { placeOf, whereIs } from './presence.ts';

/**
 * A seat is reserved a little longer than the invitation is shown, for replies at the last moment.
 * For a friend who is notified on a device, it is reserved for a minute.
 */
const ANSWER_MS = 2000;
const FETCH_MS = 60_000;
/**
 * An inviter who has been disconnected for longer isn't just reloading the page. The friend's
 * request may have to wait for this long, so the value must be below the clients' request timeout
 * of 12 s.
 */
const RELOAD_MS = 8000;
const CHECK_MS = 250;

export const RINGING = 'Invitația e trimisă. Așteaptă răspunsul.';

/**
 * Returns the table's name and the stake for a seat; the name is empty if the player may not see
 * the table.
 */
function tableAt({ tables }: Services, { game, tableId }: Whereabouts, player: number) {
  const table = tables.space(game)?.find?.(String(tableId), player)?.view(player);
  return { name: String(fieldOf(table, 'name') ?? ''), stake: whole(fieldOf(table, 'stake')) };
}

/**
 * Returns whether a friend can be invited to this table by a player who only watches it. This
 * excludes match tables, which have a stake: there, the friend wants to play with the inviter.
 */
function isOpenAt(services: Services, place: Whereabouts, player: number): boolean {
  const { name, stake } = tableAt(services, place, player);
  return name !== '' && stake === undefined;
}

/**
 * Invites a friend: on their open pages or, if there are none, by push notification. The invitation
 * is also saved in the friend's inbox. `shown` is the table that the inviter's page names, even if
 * the inviter has no seat there. Returns whether a push notification was sent to a browser.
 */
export function invite(
  services: Services,
  player: Player,
  friend: number,
  place: Pick<FriendCall, 'game' | 'tableId' | 'stands'>,
  shown = place.tableId,
): boolean {
  const { notices, live, settings, push, tables } = services;
  const { game } = place;
  const gameName = game && settings.gameName(game);
  const called = place.tableId ?? shown ?? '';
  const keepSeat = (ms: number) => tables.space(game)?.call?.(player.id, friend, ms, called);
  endCallsTo(services, friend, player.id);
  keepSeat(CALL_MS + ANSWER_MS);
  // The page may name a table where the inviter has no seat. Use it only if friends can join while
  // the inviter just watches.
  const looksOn = isOpenAt(services, { game, tableId: shown }, friend) ? shown : null;
  const tableId = place.tableId ?? looksOn;
  const { stake } = tableAt(services, { game, tableId }, friend);
  const msgId = notices.add(friend, 'invite', player.id, { ...place, tableId, gameName, stake });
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
    ? push.tell(friend, 'call', [player.name, gameName], { game, table: tableId ?? shown })
    : push.tell(friend, 'together', [player.name], {});
  if (told && !live.online(friend)) keepSeat(FETCH_MS);
  return told;
}

const refusal = (error: unknown): unknown =>
  error instanceof Refusal ? new Refusal(error.message, 409) : error;

export function inviteCalls(api: Api, services: Services): void {
  const { live, settings, notices, tables, store, now } = services;

  /** Returns whether the player's last page closed so recently that it may just be reloading. */
  const leftJustNow = (player: number): boolean =>
    store.get('SELECT 1 FROM players WHERE id = ? AND last_seen > ?', player, now() - RELOAD_MS) !==
    undefined;

  /** Returns the invitation; throws if it has been answered or has ended. */
  function mustBeOpen(player: number, id: number): FriendCall {
    const call = openCall(services, player, id);
    if (!call) throw new Refusal('Invitația a expirat.', 410);
    return call;
  }

  /**
   * Returns the game and the table that a page's URL names. The URL comes from a client, so it is
   * never passed on to other players.
   */
  function placeIn(url: unknown): { game: string; tableId: string | null } | undefined {
    const address = typeof url === 'string' ? url : '';
    const game = /\/games\/([\w-]+)\//.exec(address)?.[1];
    if (!game || !settings.gameName(game)) return undefined;
    const table = new URLSearchParams(address.split('?')[1]?.split('#')[0]).get('table');
    return { game, tableId: table && /^[\w.:-]{1,60}$/.test(table) ? table : null };
  }

  /**
   * Brings a friend who accepted an invitation to the place where the inviter is now. `lost` is the
   * match or hand that the friend agrees to lose for it.
   */
  async function meet(
    player: number,
    call: FriendCall,
    lost: object | undefined,
  ): Promise<InviteReply & { waits?: boolean }> {
    const { caller, game = '', tableId, stands } = call;
    const held = placeOf(services, game, caller, player);
    // The inviter counts as present if any open page shows this game, even if a newer page shows
    // another one, or if the page is probably just reloading.
    const isReloading = !live.online(caller) && leftJustNow(caller);
    const shown = live.isAt(caller, game) || (!lost && isReloading);
    // After the inviter's page has closed, their seat is still kept for a while.
    const stays = shown || (held.tableId && !live.gameOf(caller));
    const where = stays ? held : whereIs(services, caller, player);
    const isThere = where !== undefined && where.game === game;
    // The inviter may also sit at a private table, which `where` hides from this friend.
    const sits = isThere && tables.seatOf(caller, where.game) !== undefined;
    const looksOn = isThere && !sits && isOpenAt(services, call, player);
    const place = where?.tableId ? where : (stands || looksOn) && call;
    if (!place) {
      // A friend who would lose a match has to wait until the inviter's page has opened again.
      if (lost && !live.gameOf(caller) && leftJustNow(caller)) {
        await new Promise(resolve => setTimeout(resolve, CHECK_MS));
        // The friend may have answered the invitation in another tab meanwhile.
        return meet(player, mustBeOpen(player, call.id), lost);
      }
      // An invitation to a table ends if the inviter has left that table. It also ends if the
      // friend agreed to lose a match for it, because the friend would get no seat and keeps the
      // match instead.
      const left = tableId && (lost || (isThere && !sits));
      return !where || left ? { gone: true } : { game: where.game, tableId: null };
    }
    const to = { game: place.game ?? '', tableId: place.tableId ?? '' };
    const { name, stake = 0 } = tableAt(services, to, player);
    const seated = tables.seatOf(player, to.game)?.id === to.tableId;
    if (stake > (call.stake ?? 0) && !seated) {
      // The inviter has moved to a more expensive table. The friend is told the new stake, and has
      // to accept again.
      moveCall(services, call, { ...to, gameName: settings.gameName(to.game), stake });
      const price = stake.toLocaleString('ro-RO');
      throw new Refusal(`Te cheamă acum la ${name}, cu miza ${price}.`, 409);
    }
    try {
      const waits = await tables.space(to.game)?.welcome?.(player, to.tableId, lost);
      return { ...to, ...(seated && { seated }), ...(waits === true && { waits }) };
    } catch (error) {
      throw refusal(error);
    }
  }

  api.on('POST /api/friends/:id/invite', async ({ player, params, body }) => {
    const friend = otherFriend(services, player, params.id);
    const offline = !live.online(friend.id);
    // If the host site embeds the page, the URL is that site's and names no game.
    const shown = placeIn(body.url) ?? whereIs(services, player.id);
    if (!shown) throw new Refusal('Intră întâi într-un joc, apoi cheamă-ți prietenii acolo.');
    if (rings(services, friend.id, player.id)) throw new Refusal(RINGING);
    const place = { game: shown.game, tableId: tables.seatOf(player.id, shown.game)?.id };
    try {
      return { push: invite(services, player, friend.id, place, shown.tableId), offline };
    } catch (error) {
      throw refusal(error);
    }
  });

  api.on('POST /api/invites/:notice/reply', async ({ player, params, body }) => {
    const accept = body.accept === true;
    const call = mustBeOpen(player.id, Number(params.notice));
    const lost = body.quit === true ? record(body.lost) : undefined;
    const { waits, ...answer } = accept ? await meet(player.id, call, lost) : {};
    if (answer.gone) {
      endCall(services, player.id, call);
      return answer;
    }
    endCall(services, player.id, call, accept ? 'yes' : 'no');
    const { caller } = call;
    const gameName = answer.game ? settings.gameName(answer.game) : call.gameName;
    // If two players invited each other, the other invitation ends here: accepting both would only
    // make them swap places.
    if (accept) endCallsTo(services, caller, player.id);
    const reply = { accept, gameName, ...(waits && { waits }) };
    live.send(caller, 'inviteReply', { from: player.id, name: player.name, ...reply });
    notices.add(caller, 'invite_reply', player.id, { accept, gameName });
    return answer;
  });
}
