import type { Friend, PublicPlayer, ShownMatch } from '../../logic/portal/account.ts';
import type { PushTarget } from '../../logic/portal/calls.ts';
import { inviteLink } from './invite-link.ts';
import { rest } from './rest.ts';

// All requests about friends and other players, messages, invitations and push notifications.

/** Returns all players whom the player has added as friends. */
export const readAdded = async (): Promise<Friend[]> =>
  (await rest('GET /api/friends'))?.friends ?? [];

/** Returns only mutual friends, not players who haven't added this player in return. */
export const readFriends = async (): Promise<Friend[]> =>
  (await readAdded()).filter(({ pending }) => !pending);

export const addFriend = (id: number) => rest('POST /api/friends/:id', { id });

export const removeFriend = (id: number) => rest('DELETE /api/friends/:id', { id });

export const readPlayer = async (id: number | string): Promise<PublicPlayer> =>
  (await rest('GET /api/players/:id', { id })).player;

export const findPlayers = async (name: string): Promise<PublicPlayer[]> =>
  (await rest('GET /api/players/search', { q: name })).players ?? [];

/**
 * Invites a friend to the open game. The reply's `push` says whether a push notification was sent.
 */
export const invite = (id: number) =>
  rest('POST /api/friends/:id/invite', { id, url: inviteLink({ noRef: true }) });

export const inbox = () => rest('GET /api/inbox');

export const messages = (id: number) => rest('GET /api/messages/:id', { id });

export const sendMessage = (id: number, text: string) =>
  rest('POST /api/messages/:id', { id, text });

export const readNotices = () => rest('POST /api/inbox/read');

/**
 * Answers an invitation. `lost` is the running match that the player agrees to lose by accepting.
 */
export const inviteReply = (
  notice: number,
  accept: boolean,
  lost?: ShownMatch,
  requestId?: string,
) =>
  rest(
    'POST /api/invites/:notice/reply',
    { notice, accept, ...(lost && { quit: true, lost }) },
    { requestId },
  );

export const referrals = () => rest('GET /api/referrals');

export const pushSub = (target: PushTarget) => rest('POST /api/push/sub', target);

export const pushMe = () => rest('GET /api/push/me');
