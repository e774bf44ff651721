import type { LevelRow } from '../../logic/base/records.ts';
import type { User } from '../../logic/portal/account.ts';
import { rest } from '../player/rest.ts';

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

/** Asks the game server for what only this page shows, or tells it what the player changed here. */
export const ask = <T = unknown>(path: string, body?: object): Promise<T> =>
  rest<T>(body ? 'POST' : 'GET', path, body, {
    unexplained: status => `Nu a mers (${status}). Încearcă din nou.`,
  });
