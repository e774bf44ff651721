import type { LevelRow, ProfileSnapshot } from '../base/records.ts';
import type { ListedGame } from './catalog.ts';
import type { PortalSettings } from './settings.ts';

// What the game server tells the pages about accounts and people. Both sides read it here.

/** So long a call to a table is open. */
export const CALL_MS = 20_000;
/** Whoever was away finds it among the messages, and may still come for so long. */
export const LATE_CALL_MS = 30 * 60_000;

export interface Profile extends ProfileSnapshot {
  name: string;
}

/** Any part of a profile. Of two parts the one with the higher `rev` is the newer. */
export type ProfilePart = Partial<Profile> & { rev?: number };

export interface User extends ProfilePart {
  id: number;
  name: string;
  /** An account made by itself for a device; anybody else has registered. */
  guest: boolean;
  role: 'player' | 'admin';
  email?: string | null;
  emailVerified?: boolean;
  /** The bonus for registering waits for the e-mail address to be confirmed. */
  regBonusPending?: boolean;
  hasPassword?: boolean;
  newsletter?: boolean;
  /** What reaches the player outside the pages is written in it. */
  lang?: string;
  google?: boolean;
  facebook?: boolean;
  apple?: boolean;
}

/** The whole record, as the game server keeps it. */
export type FullUser = Required<User>;

export interface Announcement {
  id: number | string;
  title: string;
  body: string;
}

/** The reply to a page that starts. */
export interface AccountReply {
  user: FullUser;
  settings: PortalSettings;
  games: ListedGame[];
  announcements: Announcement[];
  /** The ways to sign in. */
  auth: Record<string, unknown>;
  /** The server's clock, in milliseconds. */
  now: number;
}

export interface AccountSettings {
  lang: string;
  /** Wants notices on the phone. */
  notify: boolean;
  hideProfile: boolean;
  avatar: string;
}

/** What the account page shows. */
export interface Account {
  user: FullUser;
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
  bonuses: { type: string; note: string; amount: number; at: number }[];
}

/** Who won most this week. Whoever hides the profile has neither id nor name. */
export interface Ranking {
  top: { rank: number; id: number | null; name: string; level: number; won: number }[];
  me: { rank: number; won: number } | null;
}

/** Where a player is: in a game, perhaps at a table of it. */
export interface Whereabouts {
  game?: string;
  gameName?: string;
  tableId?: string | null;
  /** What a seat there costs. */
  stake?: number;
}

/** The match or hand that a page shows: whoever leaves agrees to lose it, and none that begins later. */
export interface Shown {
  id: string | number;
  round: number;
}

/** Where somebody who has accepted a call finds the caller, who may be gone by now. */
export interface InviteReply extends Pick<Whereabouts, 'game' | 'tableId'> {
  gone?: true;
  /** The player sits at that table already; another page of the same table may show it. */
  seated?: true;
}

/** The game that somebody's page shows, and the table where they sit in it. */
export interface Where {
  game: string;
  tableId?: string | null;
  tableName?: string;
}

/** Another player, as the game server shows one to this player. */
export interface PublicPlayer {
  id: number;
  name: string;
  level: number;
  bestWin: number;
  online: boolean;
  /** Told to those alone whom the other has added. */
  where?: Where;
  /** Among this player's friends. */
  friend: boolean;
  /** This player. */
  me: boolean;
  /** Plays here from this time on. */
  since: number;
}

export interface Friend {
  id: number;
  name: string;
  online: boolean;
  lastSeen?: number;
  where?: Where;
  /** Has not added the player yet, and until then tells nothing. */
  pending?: true;
}

export interface Message {
  id: number;
  from: number;
  to: number;
  text: string;
  ts: number;
}

export interface Conversation {
  id: number;
  name: string;
  online: boolean;
  unread: number;
  last?: { mine: boolean; text: string; ts: number };
}

export interface Notice {
  id: number;
  kind: 'invite' | 'invite_reply' | 'ref' | 'friend';
  text: string;
  from: number;
  fromName: string;
  ts: number;
  read: boolean;
  isFriend: boolean;
  /** `over`: the call has ended without an answer. */
  data: Whereabouts & { reply?: string; over?: true; accept?: boolean; amount?: number };
}

interface FromFriend {
  from?: number;
  name: string;
}

/** What the game server pushes to the open pages of a player. */
export interface Pushes {
  /** `message` tells the player why, as with a gift. */
  profile: ProfilePart & { message?: string };
  banned: { reason?: string };
  settings: undefined;
  announcement: Announcement;
  friendAdded: { id: number; name: string };
  friendOnline: Whereabouts & FromFriend;
  invite: Whereabouts & FromFriend & { msgId?: number };
  /** `waits`: for a seat beside the caller. */
  inviteReply: FromFriend & { accept: boolean; gameName?: string; waits?: boolean };
  /** A call to this player has ended: nobody can come any more. */
  inviteOver: { msgId: number };
  inbox: {
    unread: number;
    msg: { kind: string; from: number; fromName: string; text: string } & Partial<Message>;
  };
  unread: { unread: number };
  dmSent: { msg: Message };
  emailVerified: { bonus?: number; credit?: number };
  refBonus: { credit?: number; name: string; amount: number };
  vpJackpot: { name: string; amount: number };
}
