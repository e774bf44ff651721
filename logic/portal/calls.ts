import type {
  Account,
  AccountReply,
  AccountSettings,
  Conversation,
  Friend,
  FullUser,
  InviteReply,
  Message,
  Notice,
  ProfilePart,
  PublicPlayer,
  Ranking,
  ShownMatch,
} from './account.ts';
import type { GameCallsByPath } from './game-calls.ts';

// All REST calls of the game server by method and path, with the types of request and reply. The
// server (`api.on`) and the client (`rest`) both take their types from this table, so they always
// match.

export interface Calls extends GameCallsByPath {
  // Page start
  /** `once`: the server detects repeated POST requests and executes them only once. */
  'GET /api/health'(): { app: string; once: boolean };
  'GET /api/me'(): AccountReply;
  'POST /api/me/name'(asked: { name: string }): { user: FullUser };
  'POST /api/me/src'(asked: ArrivalSource): EmptyReply;

  // Signing in
  'POST /api/auth/guest'(asked: { deviceId: string } & Referral): { token: string };
  'POST /api/auth/register'(
    asked: { email: string; password: string; name: string } & Referral & LinkTarget,
  ): SignedIn & { verifySent: boolean };
  'POST /api/auth/login'(asked: { email: string; password: string }): SignedIn;
  /** `popup`: the sign-in happens in a small window, which reports to the page that opens it. */
  'POST /api/auth/oauth/:provider'(
    asked: { app: boolean; popup?: boolean; ret: string } & Referral,
  ): { url: string };
  /** With `app: false`, codes for the phone app are refused. */
  'POST /api/auth/oauth/exchange'(asked: { code: string; app?: boolean }): SignedIn;
  'POST /api/auth/handoff'(): { code: string };
  /**
   * Whose account does a link open? `offered` is missing if it opens no other account than the
   * caller's, or if the caller started the sign-in. `begunHere`: the same browser tab started it.
   * `handedOver`: the link opens an existing session, so it isn't a sign-in with a provider.
   */
  'POST /api/auth/handoff/owner'(asked: { code: string; begunHere?: boolean }): {
    offered?: AccountSummary;
    current?: AccountSummary;
    handedOver?: boolean;
  };
  /**
   * Ends the caller's session. `ended` contains tokens of other sessions in the same browser, and codes
   * of links for a new password.
   */
  'POST /api/auth/logout'(asked: { ended: string[] }): EmptyReply;
  'POST /api/auth/forgot'(asked: { email: string }): EmptyReply;

  // The player's account
  'GET /api/account'(): Account;
  'POST /api/account/settings'(asked: Partial<AccountSettings>): { settings: AccountSettings };
  'POST /api/account/email'(asked: { email: string; password: string } & LinkTarget): {
    user: FullUser;
  };
  'POST /api/auth/verify/resend'(asked: LinkTarget): { already: boolean; email: string };
  /** Ends all sessions of the account, and returns a new one. */
  'POST /api/auth/password'(asked: { oldPassword: string; newPassword: string }): SignedIn;
  'POST /api/auth/delete'(asked: { confirm: string }): EmptyReply;

  // Bonuses
  'POST /api/bonus/welcome'(): BonusReply;
  'POST /api/bonus/timed'(): BonusReply;
  'POST /api/newsletter'(asked: {
    consent: boolean;
  }): BonusReply & { already: boolean; user: FullUser };
  'POST /api/newsletter/off'(): { user: FullUser };
  'GET /api/referrals'(): { bonus: number; joined: number; paid: number; earned: number };

  // The lobby
  'GET /api/online'(): { games: Record<string, number> };
  'GET /api/leaders/:category'(): Ranking;
  'GET /api/favorites'(): { games: string[] };
  'POST /api/favorites'(asked: { game: string; on: boolean }): { games: string[] };
  'GET /api/ads'(asked: { placement: string; app?: 1; pc?: 1 }): AdsReply;
  'POST /api/ads/:id/view'(): EmptyReply;

  // Players, friends and messages
  'GET /api/players/search'(asked: { q: string }): { players: PublicPlayer[] };
  'GET /api/players/:id'(): { player: PublicPlayer };
  'GET /api/friends'(): { friends: Friend[] };
  'POST /api/friends/:id'(): EmptyReply;
  'DELETE /api/friends/:id'(): EmptyReply;
  'POST /api/friends/:id/invite'(asked: { url: string }): { push: boolean; offline: boolean };
  /** `quit`: to accept, the player agrees to lose the running match that is given in `lost`. */
  'POST /api/invites/:notice/reply'(asked: {
    accept: boolean;
    quit?: boolean;
    lost?: ShownMatch;
  }): InviteReply;
  'GET /api/inbox'(): { conversations: Conversation[]; notices: Notice[] };
  'GET /api/inbox/unread'(): { unread: number };
  'POST /api/inbox/read'(): EmptyReply;
  'GET /api/messages/:id'(): { friend: { name: string; online: boolean }; messages: Message[] };
  'POST /api/messages/:id'(asked: { text: string }): { msg: Message };

  // Push notifications
  'GET /api/push/key'(): { web: string };
  'GET /api/push/me'(): { devices: number };
  'POST /api/push/sub'(asked: PushTarget): EmptyReply;
}

/** An empty reply, which only confirms that the call succeeded. */
type EmptyReply = Record<string, never>;

export type AccountSummary = Pick<FullUser, 'name' | 'credit'>;

interface SignedIn {
  token: string;
  user: FullUser;
}

/** `ref`: the player whose invitation link was used. */
interface Referral {
  ref?: string;
}

/** Where the link in a confirmation e-mail leads: to the phone app, or back to a page. */
interface LinkTarget {
  app?: true;
  back?: string;
}

/**
 * How a player found the portal: referrer, UTM source, medium and campaign, landing page, and
 * platform (phone app, host site or web).
 */
export type ArrivalSource = Record<'r' | 'us' | 'um' | 'uc' | 'l' | 'p', string>;

interface BonusReply {
  /** Credits paid; 0 if no bonus was due. */
  amount: number;
  profile: ProfilePart;
}

/** The portal's own ads for one placement, and how to combine them with those of the ad network. */
export interface AdsReply {
  ads: Ad[];
  mode: string;
  /** Whether all ads are switched off. */
  off: boolean;
  admob: unknown;
  admobIos: unknown;
}

export interface Ad {
  id: number;
  /** "banner" is a picture with a link, "google" is code of an ad network. */
  kind: string;
  img: string | null;
  code: string | null;
  weight: number;
}

export type PushTarget = { kind: 'web'; sub: unknown } | { kind: 'fcm'; token: string };

export type CallName = keyof Calls;

/** The type of a call's reply. */
export type Reply<Name extends CallName> = ReturnType<Calls[Name]>;

/** The type of a call's request data, without the parameters in the path. */
export type RequestData<Name extends CallName> =
  Parameters<Calls[Name]> extends [infer Asked] ? Asked : unknown;

/** The names of the parameters in a path, such as `id` in `/api/friends/:id`. */
export type PathParam<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | PathParam<Rest>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;
