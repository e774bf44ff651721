import type { ShownMatch } from '../../logic/portal/account.ts';
import type { PushTarget } from '../../logic/portal/calls.ts';
import { inviteLink } from './invite-link.ts';
import { rest } from './rest.ts';

// Requests for friends, messages, invitations and push notifications.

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
