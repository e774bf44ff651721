import { createHash, randomBytes } from 'node:crypto';
import type { FullUser, Profile } from '../logic/portal/account.ts';
import { validNextBonus } from '../logic/portal/bonus.ts';
import { DEFAULTS, type PortalSettings } from '../logic/portal/settings.ts';
import type { Store } from './base/store.ts';
import { DAY } from './base/week.ts';

export interface Player {
  id: number;
  name: string;
  guest: boolean;
  role: 'player' | 'admin';
  /** The reason for the ban, or null if the player isn't banned. */
  banned: string | null;
}

type Versioned = { rev: number };

export interface Players {
  profile(id: number): Profile & Versioned;
  /**
   * Returns the profile together with account data that only the player may see, such as the e-mail
   * address.
   */
  user(id: number): FullUser;
  find(id: number): Player | undefined;
  byToken(token: unknown): Player | undefined;
  /**
   * Creates a session and returns its token. The database stores only the token's hash. `since` is
   * the time of the sign-in, if another session has led to this one.
   */
  signIn(player: number, since?: number): string;
  rename(player: number, name: string): void;
  /** Returns the players whom this player has added as friends. */
  friendsOf(player: number): Set<number>;
  /** Returns the friends who have also added this player. */
  mutualFriends(player: number): Set<number>;
  /**
   * Returns whether the player has added the other as a friend. The other may then send messages
   * and invitations and see which game the player has open.
   */
  trusts(player: number, other: number): boolean;
}

export const hash = (secret: string): string =>
  createHash('sha256').update(secret).digest('base64url');

/** Returns the name as used for searches: in lower case and without accents. */
export const nameKey = (name: string): string =>
  name.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();

export const secret = (): string => randomBytes(24).toString('base64url');

const FIELDS = 'players.id, name, guest, role, banned';
type Row = Omit<Player, 'guest'> & { guest: number };

const PROFILE = `credit, level, spins, played, login_claimed AS loginClaimed,
  next_bonus_at AS nextBonusAt, best_win AS bestWin, name, rev`;
const ACCOUNT = `id, guest, role, email, email_verified AS emailVerified, newsletter,
  reg_bonus_pending AS regBonusPending, password IS NOT NULL AS hasPassword, lang`;

interface AccountRow {
  guest: number;
  role: Player['role'];
  email: string | null;
  emailVerified: number;
  regBonusPending: number;
  hasPassword: number;
  newsletter: number;
  lang: string;
}

export function openPlayers(
  store: Store,
  now: () => number,
  settings: () => Pick<PortalSettings, 'timedBonus'> = () => DEFAULTS,
): Players {
  const player = (row: Row | undefined): Player | undefined =>
    row && {
      id: row.id,
      name: row.name,
      guest: row.guest === 1,
      role: row.role,
      banned: row.banned,
    };

  function profile(id: number): Profile & Versioned {
    const row = store.get<Profile & Versioned>(`SELECT ${PROFILE} FROM players WHERE id = ?`, id);
    if (!row) throw new Error(`No player ${id}`);
    const { credit, level, spins, played, loginClaimed, bestWin, name, rev } = row;
    const nextBonusAt = validNextBonus(settings(), row.nextBonusAt, now());
    return { credit, level, spins, played, loginClaimed, nextBonusAt, bestWin, name, rev };
  }

  return {
    profile,
    user(id) {
      const row = store.get<AccountRow>(`SELECT ${ACCOUNT} FROM players WHERE id = ?`, id);
      if (!row) throw new Error(`No player ${id}`);
      const linked = store.all<{ provider: string }>(
        'SELECT provider FROM identities WHERE player = ?',
        id,
      );
      const has = (provider: string): boolean => linked.some(row => row.provider === provider);
      return {
        ...profile(id),
        id,
        guest: row.guest === 1,
        role: row.role,
        email: row.email,
        emailVerified: row.emailVerified === 1,
        regBonusPending: row.regBonusPending === 1,
        hasPassword: row.hasPassword === 1,
        newsletter: row.newsletter === 1,
        lang: row.lang,
        google: has('google'),
        facebook: has('facebook'),
        apple: has('apple'),
      };
    },
    find: id => player(store.get<Row>(`SELECT ${FIELDS} FROM players WHERE id = ?`, id)),
    byToken(token) {
      if (typeof token !== 'string' || token.length < 20) return undefined;
      const row = store.get<Row & { usedAt: number }>(
        `SELECT ${FIELDS}, used_at AS usedAt
         FROM sessions JOIN players ON players.id = player WHERE token = ?`,
        hash(token),
      );
      if (row && row.usedAt < now() - DAY) {
        store.run('UPDATE sessions SET used_at = ? WHERE token = ?', now(), hash(token));
      }
      return player(row);
    },
    signIn(id, since = now()) {
      const token = secret();
      store.run(
        'INSERT INTO sessions (token, player, created_at, used_at) VALUES (?, ?, ?, ?)',
        hash(token),
        id,
        since,
        now(),
      );
      return token;
    },
    rename(id, name) {
      store.run(
        'UPDATE players SET name = ?, name_key = ?, rev = rev + 1 WHERE id = ?',
        name,
        nameKey(name),
        id,
      );
    },
    friendsOf(id) {
      const rows = store.all<{ friend: number }>('SELECT friend FROM friends WHERE player = ?', id);
      return new Set(rows.map(row => row.friend));
    },
    mutualFriends(id) {
      const rows = store.all<{ friend: number }>(
        `SELECT mine.friend FROM friends AS mine
         JOIN friends AS theirs ON theirs.player = mine.friend AND theirs.friend = mine.player
         WHERE mine.player = ?`,
        id,
      );
      return new Set(rows.map(row => row.friend));
    },
    trusts: (id, other) =>
      store.get('SELECT 1 FROM friends WHERE player = ? AND friend = ?', id, other) !== undefined,
  };
}
