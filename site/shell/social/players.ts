/*
 * Sends the requests that look up players and change the friend list; errors from `rest` are left
 * to the callers.
 */
import type { PublicPlayer } from '../../../logic/portal/account.ts';
import { rest } from '../../player/rest.ts';

export const readPlayer = async (id: number | string): Promise<PublicPlayer> =>
  (await rest('GET /api/players/:id', { id })).player;

/**
 * A reply without a list becomes an empty array.
 */
export const findPlayers = async (name: string): Promise<PublicPlayer[]> =>
  (await rest('GET /api/players/search', { q: name })).players ?? [];

export const addFriend = (id: number) => rest('POST /api/friends/:id', { id });

export const removeFriend = (id: number) => rest('DELETE /api/friends/:id', { id });
