import { list, record } from '../../../logic/base/input.ts';
import { VeskProfile } from '../../player/profile.ts';

export interface Friend {
  id: number;
  name: string;
  online: boolean;
}

/** The player's friends; none when the game server does not say. */
export async function loadFriends(): Promise<Friend[]> {
  if (VeskProfile.mode !== 'remote') return [];
  const { base, token } = VeskProfile.connection();
  try {
    const headers = { authorization: `Bearer ${token}` };
    const reply = await fetch(`${base}/api/friends`, { headers });
    if (!reply.ok) return [];
    return list(record(await reply.json()).friends)
      .map(record)
      .map(({ id, name, online }) => ({
        id: Number(id),
        name: String(name),
        online: online === true,
      }));
  } catch {
    return [];
  }
}
