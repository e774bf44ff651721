import { CALL_MS, LATE_CALL_MS, type Whereabouts } from '../../logic/portal/account.ts';
import type { Services } from '../services.ts';

// Invitations to a friend's table. An invitation is stored among the friend's notices. It ends when
// the friend replies, the friendship ends, the inviter leaves the game, or its time is up.

export interface FriendCall extends Whereabouts {
  id: number;
  caller: number;
  /** Set for private poker tables: the invitation stays valid after the inviter has left. */
  stands?: true;
}

interface Row {
  id: number;
  player: number;
  sender: number;
  data: string;
}

const OPEN = `SELECT id, player, sender, data FROM notices WHERE kind = 'invite' AND at > ?
  AND data ->> 'reply' IS NULL AND data ->> 'over' IS NULL`;

const read = ({ id, sender, data }: Row): FriendCall => ({
  ...JSON.parse(data),
  id,
  caller: sender,
});

/** Returns the player's invitation with this id, or undefined if it can no longer be answered. */
export function openCall(
  { store, now }: Services,
  player: number,
  id: number,
): FriendCall | undefined {
  const row = store.get<Row>(`${OPEN} AND player = ? AND id = ?`, now() - LATE_CALL_MS, player, id);
  return row && read(row);
}

/** Returns whether an invitation from this inviter is still shown on the player's screen. */
export const rings = ({ store, now }: Services, player: number, caller: number): boolean =>
  store.get(`${OPEN} AND sender = ? AND player = ?`, now() - CALL_MS, caller, player) !== undefined;

/** Ends an invitation with the player's reply, or as expired if there is none. */
export function endCall(
  { store, live, tables, notices }: Services,
  player: number,
  { id, game, tableId }: FriendCall,
  reply?: 'yes' | 'no',
): void {
  const [field, value] = reply ? ['reply', `"${reply}"`] : ['over', 'true'];
  store.run(
    `UPDATE notices SET data = json_set(data, '$.${field}', json(?)), read = 1 WHERE id = ?`,
    value,
    id,
  );
  if (reply !== 'yes') tables.space(game)?.decline?.(player, tableId ?? '');
  live.send(player, 'inviteOver', { msgId: id });
  live.send(player, 'unread', { unread: notices.unread(player) });
}

/** Changes the table to which an invitation leads, after the inviter has moved to another one. */
export const moveCall = ({ store }: Services, { id }: FriendCall, to: Whereabouts): unknown =>
  store.run('UPDATE notices SET data = json_patch(data, ?) WHERE id = ?', JSON.stringify(to), id);

/** Ends all invitations from a player who has left the game, except those to private tables. */
export function endCallsOf(services: Services, caller: number): void {
  const rows = services.store.all<Row>(
    `${OPEN} AND sender = ? AND data ->> 'stands' IS NULL`,
    services.now() - LATE_CALL_MS,
    caller,
  );
  for (const row of rows) endCall(services, row.player, read(row));
}

/** Ends the invitations from one player to another. */
export function endCallsTo(services: Services, player: number, caller: number): void {
  const rows = services.store.all<Row>(
    `${OPEN} AND sender = ? AND player = ?`,
    services.now() - LATE_CALL_MS,
    caller,
    player,
  );
  for (const row of rows) endCall(services, player, read(row));
}
