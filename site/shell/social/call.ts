import { record } from '../../../logic/base/input.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Where } from './games.ts';

/** Another player, as the game server shows one to this player. */
export interface PublicPlayer {
  id: number;
  name: string;
  level: number;
  bestWin: number;
  online: boolean;
  where?: Where;
  /** Among this player's friends. */
  friend: boolean;
  /** This player. */
  me: boolean;
  /** Plays here from this time on. */
  since?: number;
}

/** Asks the game server beside the queue of game actions, which a friend must not wait for. */
export async function call<T>(method: 'GET' | 'POST' | 'DELETE', path: string): Promise<T> {
  const { base, token } = VeskProfile.connection();
  const reply = await fetch(base + path, {
    method,
    headers: { authorization: `Bearer ${token}` },
  });
  const data = record(await reply.json().catch(() => undefined));
  if (!reply.ok) throw new Error(String(data.error || 'Eroare'));
  return data as T;
}

export const readPlayer = async (id: number | string): Promise<PublicPlayer> =>
  (await call<{ player: PublicPlayer }>('GET', `/api/players/${encodeURIComponent(id)}`)).player;

export const addFriend = (id: number) => call('POST', `/api/friends/${encodeURIComponent(id)}`);

export const removeFriend = (id: number) =>
  call('DELETE', `/api/friends/${encodeURIComponent(id)}`);
