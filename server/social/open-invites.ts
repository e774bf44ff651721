import { type GameLocation, INVITE_MS, MISSED_INVITE_MS } from '../../logic/portal/account.ts';
import type { Services } from '../services.ts';

// Invitations to a friend's table. An invitation is stored among the friend's notices. It ends when
// the friend replies, the friendship ends, the inviter leaves the game, or the invitation expires.

export interface Invite extends GameLocation {
  id: number;
  inviter: number;
  /** Set for private poker tables: the invitation stays valid after the inviter has left. */
  stands?: true;
}

interface Row {
  id: number;
  player: number;
  sender: number;
  data: string;
}

const OPEN_INVITES = `SELECT id, player, sender, data FROM notices WHERE kind = 'invite' AND at > ?
  AND data ->> 'reply' IS NULL AND data ->> 'over' IS NULL`;

const readInvite = ({ id, sender, data }: Row): Invite => ({
  ...JSON.parse(data),
  id,
  inviter: sender,
});

/** Returns the player's invitation with this id, or undefined if it can no longer be answered. */
export function findOpenInvite(
  { store, now }: Services,
  player: number,
  id: number,
): Invite | undefined {
  const row = store.get<Row>(
    `${OPEN_INVITES} AND player = ? AND id = ?`,
    now() - MISSED_INVITE_MS,
    player,
    id,
  );
  return row && readInvite(row);
}

/** Returns whether an invitation from this inviter is still shown on the player's screen. */
export const isInviteShown = ({ store, now }: Services, player: number, inviter: number): boolean =>
  store.get(`${OPEN_INVITES} AND sender = ? AND player = ?`, now() - INVITE_MS, inviter, player) !==
  undefined;

/** Ends an invitation with the player's reply, or as expired if there is none. */
export function endInvite(
  { store, live, tables, notices }: Services,
  player: number,
  { id, game, tableId }: Invite,
  reply?: 'yes' | 'no',
): void {
  const [field, value] = reply ? ['reply', `"${reply}"`] : ['over', 'true'];
  store.run(
    `UPDATE notices SET data = json_set(data, '$.${field}', json(?)), read = 1 WHERE id = ?`,
    value,
    id,
  );
  if (reply !== 'yes') tables.namespaceOf(game)?.cancelInvite?.(player, tableId ?? '');
  live.send(player, 'inviteOver', { msgId: id });
  live.send(player, 'unread', { unread: notices.unread(player) });
}

/** Changes the table to which an invitation leads, after the inviter has moved to another one. */
export const moveInvite = ({ store }: Services, { id }: Invite, to: GameLocation): unknown =>
  store.run('UPDATE notices SET data = json_patch(data, ?) WHERE id = ?', JSON.stringify(to), id);

/** Ends all invitations from a player who has left the game, except those to private tables. */
export function endInvitesFrom(services: Services, inviter: number): void {
  const rows = services.store.all<Row>(
    `${OPEN_INVITES} AND sender = ? AND data ->> 'stands' IS NULL`,
    services.now() - MISSED_INVITE_MS,
    inviter,
  );
  for (const row of rows) endInvite(services, row.player, readInvite(row));
}

/** Ends the invitations from one player to another. */
export function endInvitesTo(services: Services, player: number, inviter: number): void {
  const rows = services.store.all<Row>(
    `${OPEN_INVITES} AND sender = ? AND player = ?`,
    services.now() - MISSED_INVITE_MS,
    inviter,
    player,
  );
  for (const row of rows) endInvite(services, player, readInvite(row));
}
