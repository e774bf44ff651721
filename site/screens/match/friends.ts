import { list, record } from '../../../logic/base/input.ts';
import { VeskProfile } from '../../player/profile.ts';

let friends: ReadonlySet<number> = new Set();

export const isFriend = ({ uid }: { uid: number | string }): boolean => friends.has(Number(uid));

/** Reads the player's friends; those known before stay when the game server does not answer. */
export async function loadFriends(): Promise<void> {
  if (VeskProfile.mode !== 'remote') return;
  const { base, token } = VeskProfile.connection();
  try {
    const headers = { authorization: `Bearer ${token}` };
    const reply = await fetch(`${base}/api/friends`, { headers });
    if (!reply.ok) return;
    const { friends: rows } = record(await reply.json());
    friends = new Set(list(rows).map(friend => Number(record(friend).id)));
  } catch {}
}
