import { readFriends } from '../../player/friends.ts';
import { VeskProfile } from '../../player/profile.ts';

let friends: ReadonlySet<number> = new Set();

export const isFriend = ({ uid }: { uid: number | string }): boolean => friends.has(Number(uid));

/** Reads the player's friends; those known before stay when the game server does not answer. */
export async function loadFriends(): Promise<void> {
  if (VeskProfile.mode !== 'remote') return;
  try {
    friends = new Set((await readFriends()).map(friend => Number(friend.id)));
  } catch {}
}
