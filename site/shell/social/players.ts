import { rest } from '../../player/rest.ts';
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

const part = (id: number | string): string => encodeURIComponent(id);

export const readPlayer = async (id: number | string): Promise<PublicPlayer> =>
  (await rest<{ player: PublicPlayer }>('GET', `/api/players/${part(id)}`)).player;

export const findPlayers = async (name: string): Promise<PublicPlayer[]> =>
  (await rest<{ players?: PublicPlayer[] }>('GET', `/api/players/search?q=${part(name)}`))
    .players ?? [];

export const addFriend = (id: number) => rest('POST', `/api/friends/${part(id)}`);

export const removeFriend = (id: number) => rest('DELETE', `/api/friends/${part(id)}`);
