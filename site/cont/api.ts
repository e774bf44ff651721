import { record } from '../../logic/base/input.ts';
import type { LevelRow } from '../../logic/base/records.ts';
import type { User } from '../../logic/portal/account.ts';
import { VeskProfile } from '../player/profile.ts';

export interface AccountSettings {
  lang: string;
  /** Wants notices on the phone. */
  notify: boolean;
  hideProfile: boolean;
  avatar: string;
}

export interface Account {
  user: User;
  level: {
    level: number;
    last: boolean;
    spins: number;
    needSpins: number;
    played: number;
    needPlayed: number;
    levels: number;
    maxBet: number;
    bonus: number;
    table: LevelRow[];
  };
  settings: AccountSettings;
  push: { devices: number };
  bonus: { ready: boolean; amount: number; nextLabel: string };
  gamesTotal: number;
  games: { game: string; rounds: number; won: number; at: number }[];
  totals: { spins: number; won: number; bestWin: number; favorites: number };
  bonuses: { type: string; note?: string; amount: number; at: number }[];
}

export interface Ranking {
  top: { rank: number; id: number; name: string; level: number; won: number }[];
  me?: { rank: number; won: number } | null;
}

/** Asks the game server directly: this page has no game whose results a call could overtake. */
export async function ask<T = unknown>(path: string, body?: object): Promise<T> {
  const { base, token } = VeskProfile.connection();
  const reply = await fetch(base + path, {
    method: body ? 'POST' : 'GET',
    cache: 'no-store',
    headers: {
      authorization: `Bearer ${token}`,
      ...(body && { 'content-type': 'application/json' }),
    },
    body: body && JSON.stringify(body),
  });
  const data = record(await reply.json().catch(() => undefined));
  if (!reply.ok)
    throw new Error(String(data.error || `Nu a mers (${reply.status}). Încearcă din nou.`));
  return data as T;
}
