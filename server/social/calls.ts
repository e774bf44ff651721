import { CALL_MS, LATE_CALL_MS, type Whereabouts } from '../../logic/portal/account.ts';
import type { Services } from '../services.ts';

// Calls to a friend's table. Each lies among the friend's messages and ends with its first answer,
// with the friendship, when the caller leaves, and after its time.

export interface FriendCall extends Whereabouts {
  id: number;
  caller: number;
  /** The table waits for whoever was invited, with or without the caller. */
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

/** The call of that number to the player, while it can be answered. */
export function openCall(
  { store, now }: Services,
  player: number,
  id: number,
): FriendCall | undefined {
  const row = store.get<Row>(`${OPEN} AND player = ? AND id = ?`, now() - LATE_CALL_MS, player, id);
  return row && read(row);
}

/** Whether the player is just now called by the other. */
export const rings = ({ store, now }: Services, player: number, caller: number): boolean =>
  store.get(`${OPEN} AND sender = ? AND player = ?`, now() - CALL_MS, caller, player) !== undefined;

/** What the player said to it ends a call; without an answer it is just over. */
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

/** The call leads to another place by now. */
export const moveCall = ({ store }: Services, { id }: FriendCall, to: Whereabouts): unknown =>
  store.run('UPDATE notices SET data = json_patch(data, ?) WHERE id = ?', JSON.stringify(to), id);

/** The caller is gone: nobody would be met any more. */
export function endCallsOf(services: Services, caller: number): void {
  const rows = services.store.all<Row>(
    `${OPEN} AND sender = ? AND data ->> 'stands' IS NULL`,
    services.now() - LATE_CALL_MS,
    caller,
  );
  for (const row of rows) endCall(services, row.player, read(row));
}

/** Ends what the one has called the other to. */
export function endCallsTo(services: Services, player: number, caller: number): void {
  const rows = services.store.all<Row>(
    `${OPEN} AND sender = ? AND player = ?`,
    services.now() - LATE_CALL_MS,
    caller,
    player,
  );
  for (const row of rows) endCall(services, player, read(row));
}
