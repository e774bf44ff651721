import type { LevelRow, ProfileSnapshot } from '../base/records.ts';
import type { ListedGame } from './catalog.ts';
import type { PortalSettings } from './settings.ts';

// Data about accounts and other players that the server sends to the client; both use these types.

/** How long a friend's invitation to a table is shown on the screen. */
export const INVITE_MS = 20_000;
/** How long a missed invitation can still be accepted in the inbox. */
export const MISSED_INVITE_MS = 30 * 60_000;

export interface Profile extends ProfileSnapshot {
  name: string;
}

/** Some fields of a profile. The update with the higher `rev` is the newer one. */
export type ProfilePart = Partial<Profile> & { rev?: number };

export interface User extends ProfilePart {
  id: number;
  name: string;
  /** True for an account that was created automatically for a device, without registration. */
  guest: boolean;
  role: 'player' | 'admin';
  email?: string | null;
  emailVerified?: boolean;
  /** The registration bonus isn't paid yet, because the e-mail address hasn't been confirmed. */
  regBonusPending?: boolean;
  hasPassword?: boolean;
  newsletter?: boolean;
  /** Language of texts that reach the player outside the portal, such as push notifications. */
  lang?: string;
  google?: boolean;
  facebook?: boolean;
  apple?: boolean;
}

/** The complete user record, as the game server returns it. */
export type FullUser = Required<User>;

export interface Announcement {
  id: number | string;
  title: string;
  body: string;
}

/** Reply to the first request of every page: what the page needs to start. */
export interface AccountReply {
  user: FullUser;
  settings: PortalSettings;
  games: ListedGame[];
  announcements: Announcement[];
  /** The available sign-in providers, such as Google. */
  auth: Record<string, unknown>;
  /** The server's current time, in milliseconds. */
  now: number;
}

export interface AccountSettings {
  lang: string;
  /** Whether the player wants push notifications. */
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

/**
 * The players who won most this week. Players with a hidden profile are listed without id and name.
 */
export interface Ranking {
  top: { rank: number; id: number | null; name: string; level: number; won: number }[];
  me: { rank: number; won: number } | null;
}

/** Where a player currently is: in a game, and perhaps at one of its tables. */
export interface GameLocation {
  game?: string;
  gameName?: string;
  tableId?: string | null;
  /** The stake for a seat at that table. */
  stake?: number;
}

/**
 * Identifies the match or hand that the client shows. A player who leaves agrees to lose only this
 * match or hand, not a later one.
 */
export interface ShownMatch {
  /**
   * The game's id. Needed to accept an invitation, because tables of different games may have the
   * same id.
   */
  game?: string;
  id: string | number;
  round: number;
}

/**
 * Reply to a player who accepts an invitation: where the inviter is, or `gone` if the inviter has
 * left.
 */
export interface InviteReply extends Pick<GameLocation, 'game' | 'tableId'> {
  gone?: true;
  /** The player already sits at that table, perhaps in another browser tab. */
  seated?: true;
}

/** The game that a player has open, and the table where the player sits. */
export interface Presence {
  game: string;
  tableId?: string | null;
  tableName?: string;
}

/** Another player's profile, as the current player may see it. */
export interface PublicPlayer {
  id: number;
  name: string;
  level: number;
  bestWin: number;
  online: boolean;
  /** Only sent if the other player has added the current player as a friend. */
  where?: Presence;
  /** Whether the current player has added this player as a friend. */
  friend: boolean;
  /** Whether this is the current player. */
  me: boolean;
  /** When the player joined the portal. */
  since: number;
}

export interface Friend {
  id: number;
  name: string;
  online: boolean;
  lastSeen?: number;
  where?: Presence;
  /**
   * This friend hasn't added the player in return. Until then, it stays hidden whether the friend
   * is online.
   */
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
  /** `over`: the invitation ended without an answer. */
  data: GameLocation & { reply?: string; over?: true; accept?: boolean; amount?: number };
}

interface FromFriend {
  from?: number;
  name: string;
}

/** Events that the game server sends to the open pages of a player. */
export interface ServerEvents {
  /** `message` explains the change to the player, for example a gift of credits. */
  profile: ProfilePart & { message?: string };
  banned: { reason?: string };
  settings: undefined;
  announcement: Announcement;
  friendAdded: { id: number; name: string };
  friendOnline: GameLocation & FromFriend;
  invite: GameLocation & FromFriend & { msgId?: number };
  /** `waits`: the invited friend is waiting for a free seat at the inviter's table. */
  inviteReply: FromFriend & { accept: boolean; gameName?: string; waits?: boolean };
  /** An invitation to this player has ended and can no longer be accepted. */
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
