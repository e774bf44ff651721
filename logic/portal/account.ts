import type { ProfileSnapshot } from '../base/records.ts';
import type { ListedGame } from './catalog.ts';
import type { PortalSettings } from './settings.ts';

// What the game server tells the pages about accounts and people. Both sides read it here.

/** So long a call to a table is open. */
export const CALL_MS = 20_000;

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
  google?: boolean;
  facebook?: boolean;
  apple?: boolean;
}

export interface Announcement {
  id: number | string;
  title: string;
  body: string;
}

/** The reply to a page that starts. */
export interface AccountReply {
  user: User;
  settings: PortalSettings;
  games: ListedGame[];
  announcements?: Announcement[];
  /** The ways to sign in. */
  auth?: Record<string, unknown>;
  /** The server's clock, in milliseconds. */
  now?: number;
}

/** Where a player is: in a game, perhaps at a table of it. */
export interface Whereabouts {
  game?: string;
  gameName?: string;
  tableId?: string | null;
}

/** Where somebody who has accepted a call finds the caller, who may be gone by now. */
export interface InviteReply extends Pick<Whereabouts, 'game' | 'tableId'> {
  gone?: true;
}

export interface Friend {
  id: number;
  name: string;
  online: boolean;
  lastSeen?: number;
  where?: { game: string; tableId?: string | null; tableName?: string };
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
  data: Whereabouts & { reply?: string; accept?: boolean; amount?: number };
}

/** What the game server pushes to the open pages of a player. */
export interface Pushes {
  /** `message` tells the player why, as with a gift. */
  profile: ProfilePart & { message?: string };
  banned: { reason?: string };
  settings: undefined;
  announcement: Announcement;
  friendAdded: { id: number; name: string };
  friendOnline: Whereabouts & { name: string };
  invite: Whereabouts & { name: string; msgId?: number };
  inviteReply: { accept: boolean; name: string; gameName?: string };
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
