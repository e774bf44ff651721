import { Refusal } from '../../logic/base/error.ts';
import { record } from '../../logic/base/input.ts';
import { INVITE_MS, type InviteReply } from '../../logic/portal/account.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { findFriend } from './friends.ts';
import { canInviteWithoutSeat, meetingPoint, tableAt } from './meeting-point.ts';
import {
  endInvite,
  endInvitesTo,
  findOpenInvite,
  type Invite,
  isInviteShown,
  moveInvite,
} from './open-invites.ts';
import { whereIs } from './presence.ts';

/**
 * A seat is reserved a little longer than the invitation is shown, for replies at the last moment.
 * If the friend gets a push notification instead, the seat is reserved for a minute.
 */
const REPLY_MARGIN_MS = 2000;
const DEVICE_REPLY_MS = 60_000;

export const ALREADY_INVITED = 'Invitația e trimisă. Așteaptă răspunsul.';

/**
 * Invites a friend on their open pages and by push notification, and saves the invitation in the
 * friend's inbox. `shown` is the table that the inviter's page names, even if the inviter has no
 * seat there. Returns whether a push notification was sent to a browser.
 */
export function sendInvite(
  services: Services,
  player: Player,
  friend: number,
  location: Pick<Invite, 'game' | 'tableId' | 'stands'>,
  shown = location.tableId,
): boolean {
  const { notices, live, settings, push, tables } = services;
  const { game } = location;
  const gameName = game && settings.gameName(game);
  const namedTable = location.tableId ?? shown ?? '';
  const keepSeat = (ms: number) =>
    tables.namespaceOf(game)?.inviteFriend?.(player.id, friend, ms, namedTable);
  endInvitesTo(services, friend, player.id);
  keepSeat(INVITE_MS + REPLY_MARGIN_MS);
  // If the page names a table where the inviter has no seat, use that table only if friends can
  // join it while the inviter just watches.
  const watchedTable = canInviteWithoutSeat(services, { game, tableId: shown }, friend)
    ? shown
    : null;
  const tableId = location.tableId ?? watchedTable;
  const { stake } = tableAt(services, { game, tableId }, friend);
  const msgId = notices.add(friend, 'invite', player.id, { ...location, tableId, gameName, stake });
  live.send(friend, 'invite', {
    from: player.id,
    name: player.name,
    game,
    gameName,
    tableId,
    stake,
    msgId,
  });
  const wasPushed = gameName
    ? push.notify(friend, 'call', [player.name, gameName], { game, table: tableId ?? shown })
    : push.notify(friend, 'together', [player.name], {});
  if (wasPushed && !live.online(friend)) keepSeat(DEVICE_REPLY_MS);
  return wasPushed;
}

const asConflict = (error: unknown): unknown =>
  error instanceof Refusal ? new Refusal(error.message, 409) : error;

export function inviteCalls(api: Api, services: Services): void {
  const { live, settings, notices, tables } = services;

  /**
   * Returns the game and the table that a page's URL names. The URL comes from a client, so it is
   * never passed on to other players.
   */
  function locationFromUrl(url: unknown): { game: string; tableId: string | null } | undefined {
    const address = typeof url === 'string' ? url : '';
    const game = /\/games\/([\w-]+)\//.exec(address)?.[1];
    if (!game || !settings.gameName(game)) return undefined;
    const table = new URLSearchParams(address.split('?')[1]?.split('#')[0]).get('table');
    return { game, tableId: table && /^[\w.:-]{1,60}$/.test(table) ? table : null };
  }

  /**
   * Brings a friend who accepted an invitation to the inviter's current location. `lost` is the
   * match or hand that the friend agrees to lose in order to come.
   */
  async function bringToInviter(
    player: number,
    invite: Invite,
    lost: object | undefined,
  ): Promise<InviteReply & { waits?: boolean }> {
    const location = meetingPoint(services, invite, player, lost !== undefined);
    if (!location) return { gone: true };
    const { game, tableId } = location;
    if (tableId === null) return { game, tableId };
    const to = { game, tableId };
    const { name, stake = 0 } = tableAt(services, to, player);
    const seated = tables.seatOf(player, to.game)?.id === to.tableId;
    if (stake > (invite.stake ?? 0) && !seated) {
      // The inviter has moved to a more expensive table. The friend is told the new stake, and has
      // to accept again.
      moveInvite(services, invite, { ...to, gameName: settings.gameName(to.game), stake });
      const price = stake.toLocaleString('ro-RO');
      throw new Refusal(`Te cheamă acum la ${name}, cu miza ${price}.`, 409);
    }
    try {
      const waits = await tables.namespaceOf(to.game)?.acceptInvite?.(player, to.tableId, lost);
      return { ...to, ...(seated && { seated }), ...(waits === true && { waits }) };
    } catch (error) {
      throw asConflict(error);
    }
  }

  api.on('POST /api/friends/:id/invite', async ({ player, params, body }) => {
    const friend = findFriend(services, player, params.id);
    const offline = !live.online(friend.id);
    // If the page is embedded in the host site, `body.url` is the host site's URL and contains no
    // game.
    const shown = locationFromUrl(body.url) ?? whereIs(services, player.id);
    if (!shown) throw new Refusal('Intră întâi într-un joc, apoi cheamă-ți prietenii acolo.');
    if (isInviteShown(services, friend.id, player.id)) throw new Refusal(ALREADY_INVITED);
    const location = { game: shown.game, tableId: tables.seatOf(player.id, shown.game)?.id };
    try {
      return { push: sendInvite(services, player, friend.id, location, shown.tableId), offline };
    } catch (error) {
      throw asConflict(error);
    }
  });

  api.on('POST /api/invites/:notice/reply', async ({ player, params, body }) => {
    const accept = body.accept === true;
    const invite = findOpenInvite(services, player.id, Number(params.notice));
    if (!invite) throw new Refusal('Invitația a expirat.', 410);
    const lost = body.quit === true ? record(body.lost) : undefined;
    const { waits, ...answer } = accept ? await bringToInviter(player.id, invite, lost) : {};
    if (answer.gone) {
      endInvite(services, player.id, invite);
      return answer;
    }
    endInvite(services, player.id, invite, accept ? 'yes' : 'no');
    const { inviter } = invite;
    const gameName = answer.game ? settings.gameName(answer.game) : invite.gameName;
    // If two players invited each other, the other invitation ends here: accepting both would only
    // make them swap places.
    if (accept) endInvitesTo(services, inviter, player.id);
    const reply = { accept, gameName, ...(waits && { waits }) };
    live.send(inviter, 'inviteReply', { from: player.id, name: player.name, ...reply });
    notices.add(inviter, 'invite_reply', player.id, { accept, gameName });
    return answer;
  });
}
